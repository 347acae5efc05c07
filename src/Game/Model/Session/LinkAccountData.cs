using Rules.Model;

namespace Game.Model;

/// <summary>The account that was found on a platform; its level is below 1 when there is none.</summary>
public sealed class LinkAccountData : BaseNetData
{
    public int currentPlatformCode;
    public string platformId = "";
    public int level;
    public string nickname = "";
    public int gold;
    public int cash;
}
