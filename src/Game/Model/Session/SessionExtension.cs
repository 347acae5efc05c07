using Game.App;
using Game.Net.Link;
using Rules.Model;

namespace Game.Model;

/// <summary>What the game around it adds to the session's data.</summary>
public static class SessionExtension
{
    extension(GameData session)
    {
        /// <summary>After each of several stages that follow each other. The hero holds the rewards already.</summary>
        public void AddToZarnRewardSummary(IEnumerable<RewardInfo> rewards) => session.ZarnRewardSummary.AddRewards(rewards, VezDataManager.Hero);

        /// <inheritdoc cref="Session.PingTime"/>
        public static int PingTime => Session.PVPGame.PingTime;

        /// <summary>Tells the player what is wrong with a name.</summary>
        public static bool NickNamingCheck(string strheroName) => CheckName(strheroName, GameData.Least, GameData.MostOfHero, 202020008, 202020007, 3);

        public static bool GuildNameCheck(string strGuildName) => CheckName(strGuildName, GameData.Least, GameData.MostOfGuild, 209000117, 209000028, 1);

        static bool CheckName(string? name, int least, int most, uint wrongLength, uint wrongCharacter, float seconds)
        {
            var isLength = name != null && name.Length >= least && name.Length <= most;
            if (isLength && name!.All(GameData.IsOfName))
                return true;
            VezProxyManager.GetGameProxy()?.OnRemark(isLength ? wrongCharacter : wrongLength, seconds);
            return false;
        }
    }
}
