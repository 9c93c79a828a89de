/*
 * Supplies the built-in explanations of tracking, which fill the settings unless the loaded ones
 * bring their own list.
 */
#include "lib/services/consent/CmpSettings.h"

namespace Velloria::Cmp {

std::vector<LocalizedTrackingUsageDescription> CmpSettings::BuiltInTranslations() {
    // English reuses DefaultDescription, so the two cannot drift apart. Chinese is told apart by
    // script, simplified or traditional, not by region.
    return {{"en", DefaultDescription},
            {"de", "Dies benutzt Gerätinformationen für relevantere Werbeinhalte"},
            {"es", "Esto utiliza la información del dispositivo para anuncios y contenido más personalizados"},
            {"fr",
             "Cela permet d'utiliser les informations du téléphone pour afficher des contenus publicitaires plus "
             "pertinents."},
            {"ja", "これはユーザーデータをもとに、より関連性の高い広告コンテンツをお客様に提供します"},
            {"ko", "보다 개인화된 광고 및 콘텐츠를 위해 기기 정보를 사용합니다."},
            {"zh-Hans", "我们使用设备信息来提供个性化的广告和内容。"},
            {"zh-Hant", "我們使用設備信息來提供個性化的廣告和內容。"}};
}

}  // namespace Velloria::Cmp
