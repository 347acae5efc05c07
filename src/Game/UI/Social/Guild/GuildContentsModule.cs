using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Social;

/// <summary>The tabs of the guild's window.</summary>
public enum GuildContentsType
{
    None = 0,
    GuildSearch = 1,
    GuildCreate = 2,
    GuildStatus = 3,
    GuildInfo = 4,
    GuildMember = 5,
    GuildShop = 6,

    /// <summary>Never offered: no server ranks guilds.</summary>
    GuildRanking = 7,
    Max = 8,
}

/// <summary>A tab of the guild's window, and what the window tells it while it is open.</summary>
public abstract class GuildContentsModule : MonoUIModule
{
    public override void ActivateModule(bool isActive) => GameObject.SetActive(isActive);

    /// <summary>Something has changed in the model.</summary>
    public virtual void RefreshGuild() { }

    /// <summary>A search has found this one.</summary>
    public virtual void SearchGuild(GuildData data) { }

    /// <summary>A search has found none.</summary>
    public virtual void ClearGuildList() { }

    /// <summary>The hero waits for that guild's answer now.</summary>
    public virtual void RefreshSearchGuild(long lGuildIdx) { }

    /// <summary>The members have come.</summary>
    public virtual void InitSubToggle() { }

    public virtual void OnGuildAttendance(int iAttendanceState) { }

    public virtual void OnGuildMarkSetting(GuildMarkInfo? markInfo) { }
}
