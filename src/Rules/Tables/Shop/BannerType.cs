/*
 * Tells banners for products, notices and events apart.
 */
namespace Rules.Tables;

public enum BannerType
{
    NONE = 0,
    PRODUCT = 1,
    NOTICE = 2,
    EVENT = 3,
}
