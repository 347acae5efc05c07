namespace Rules.Model;

/// <summary>Somebody who can be asked to fight a world boss together, or who asks.</summary>
public sealed class WorldBossInviteListData
{
    public long HeroIdx;
    public long HeroId;
    public long UserIdx;
    public string NickName = "";
    public int HeroLevel;
    public int HeroMasterLevel;
    public int warPoint;

    /// <summary>The row of the world boss.</summary>
    public uint TemplateId;

    public string CountryCode = "";

    public void SetData(
        long heroidx, long id, long useridx, string nickname, int level, int masterlevel, int warpoint, uint templateId, string countryCode)
    {
        HeroIdx = heroidx;
        HeroId = id;
        UserIdx = useridx;
        NickName = nickname;
        HeroLevel = level;
        HeroMasterLevel = masterlevel;
        warPoint = warpoint;
        TemplateId = templateId;
        CountryCode = countryCode;
    }
}
