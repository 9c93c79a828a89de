#include <gtest/gtest.h>

#include "lib/services/json/Json.h"
#include "lib/services/results/Result.h"

using Velloria::JsonUtility::DeserializeFailure;
using Velloria::Results::Result;

TEST(Result, HoldsEitherValueOrError) {
    const auto success = Result<int, std::string>::Success(5);
    EXPECT_TRUE(success);
    EXPECT_EQ(success.Value(), 5);
    EXPECT_EQ(success.ToString(), "5");
    EXPECT_THROW(success.Error(), std::logic_error);

    const auto failure = Result<int, std::string>::Failure("ad_not_loaded");
    EXPECT_FALSE(failure);
    EXPECT_EQ(failure.Error(), "ad_not_loaded");
    EXPECT_EQ(failure.ToString(), "ad_not_loaded");
    EXPECT_THROW(failure.Value(), std::logic_error);
}

TEST(Result, MayCarryNoValue) {
    EXPECT_EQ(Result<DeserializeFailure>::Success().ToString(), "True");
    EXPECT_THROW(Result<DeserializeFailure>::Success().Error(), std::logic_error);
    EXPECT_EQ(Result<DeserializeFailure>::Failure({2}).Error().code, 2);
    // A default one is a failure, so a forgotten result never passes for a success.
    EXPECT_FALSE(Result<DeserializeFailure>());
}

TEST(Result, HasATextWhateverItHolds) {
    struct Wordless {};
    using Silent = Result<Wordless, std::vector<int>>;
    EXPECT_EQ(Silent::Success({}).ToString(), "Success");
    EXPECT_EQ(Silent::Failure({}).ToString(), "Failure");
}
