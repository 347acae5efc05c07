using Game.App;
using Game.Net.Link;
using Rules.Model;

namespace Game.Model;

/// <summary>What only a client can do with the session's data: tell the player of a bad name, and ask the link how quick it is.</summary>
public static class SessionExtension
{
    extension(GameData session)
    {
        /// <summary>After each of several stages that follow each other. The hero holds the rewards already.</summary>
        public void AddToZarnRewardSummary(IEnumerable<RewardInfo> rewards) => session.ZarnRewardSummary.AddRewards(rewards, VezDataManager.Hero);

        /// <inheritdoc cref="Session.PingTime"/>
        public static int PingTime => Session.PVPGame.PingTime;

        /// <summary>What is wrong with a name, as the number of a text; 0 for nothing.</summary>
        public static uint FaultOfHeroName(string? name) => FindFault(name, GameData.MostOfHero, 202020008, 202020007);

        /// <summary>Tells the player what is wrong with a name.</summary>
        public static bool NickNamingCheck(string strheroName) => IsFine(FaultOfHeroName(strheroName), 3);

        /// <inheritdoc cref="NickNamingCheck(string)"/>
        public static bool GuildNameCheck(string strGuildName) => IsFine(FindFault(strGuildName, GameData.MostOfGuild, 209000117, 209000028), 1);

        static uint FindFault(string? name, int most, uint wrongLength, uint wrongCharacter) =>
            name == null || name.Length < GameData.Least || name.Length > most ? wrongLength : name.All(GameData.IsOfName) ? 0 : wrongCharacter;

        static bool IsFine(uint fault, float seconds)
        {
            if (fault != 0)
                VezProxyManager.GetGameProxy()?.OnRemark(fault, seconds);
            return fault == 0;
        }
    }
}
