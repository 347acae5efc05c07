using Game.Net.Link;
using Rules.Model;

namespace Game.Model;

/// <summary>What the player is told: what is wrong with a name, and how quick the link is.</summary>
partial class GameData
{
    /// <summary>After each of several stages that follow each other. The hero holds the rewards already.</summary>
    public void AddToZarnRewardSummary(IEnumerable<RewardInfo> rewards) =>
        ZarnRewardSummary.AddRewards(rewards, MyHero);

    /// <inheritdoc cref="Session.PingTime"/>
    public static int PingTime => Session.PVPGame.PingTime;

    /// <summary>What is wrong with a name, as the number of a text; 0 for nothing.</summary>
    public static uint FaultOfHeroName(string? name) => FindFault(name, MostOfHero, 202020008, 202020007);

    /// <summary>Tells the player what is wrong with a name.</summary>
    public static bool NickNamingCheck(string strheroName) => IsFine(FaultOfHeroName(strheroName), 3);

    /// <inheritdoc cref="NickNamingCheck(string)"/>
    public static bool GuildNameCheck(string strGuildName) =>
        IsFine(FindFault(strGuildName, MostOfGuild, 209000117, 209000028), 1);

    static uint FindFault(string? name, int most, uint wrongLength, uint wrongCharacter)
    {
        if (name == null || name.Length < Least || name.Length > most)
            return wrongLength;
        return name.All(IsOfName) ? 0 : wrongCharacter;
    }

    static bool IsFine(uint fault, float seconds)
    {
        if (fault != 0)
            Bus?.OnRemark(fault, seconds);
        return fault == 0;
    }
}
