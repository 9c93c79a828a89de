#include <gmock/gmock.h>

#include "platform/content/StorageClient.h"

using namespace Engine;
using namespace Platform;

/// The example that the makers of the signature publish.
TEST(StorageClientTest, SignsLikeThePublishedExample) {
    const StorageClient client({.address = "https://examplebucket.s3.amazonaws.com",
                                .region = "us-east-1",
                                .accessKeyId = "AKIAIOSFODNN7EXAMPLE",
                                .secretAccessKey = "wJalrXUtnFEMI/K7MDENG/bPxRfiCYEXAMPLEKEY"});
    EXPECT_EQ(client.GetPresignedUrl("", "test.txt", UtcTime(2013, 5, 24), TimeSpan::FromDays(1)),
              "https://examplebucket.s3.amazonaws.com/test.txt?X-Amz-Algorithm=AWS4-HMAC-SHA256"
              "&X-Amz-Credential=AKIAIOSFODNN7EXAMPLE%2F20130524%2Fus-east-1%2Fs3%2Faws4_request"
              "&X-Amz-Date=20130524T000000Z&X-Amz-Expires=86400&X-Amz-SignedHeaders=host"
              "&X-Amz-Signature=aeeed9bbccd4d02ee5c0109b86d86835f995330da4c265957d157751f604d404");
}
