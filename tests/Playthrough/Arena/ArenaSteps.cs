using Engine.Input;
using Game.App;
using Game.Battle;
using Game.UI.Arena;
using OvrinCommon;

namespace Playthrough.Tests;

/// <summary>What players do in all fights against each other.</summary>
static class ArenaSteps
{
    public static readonly string[] Veteran = ["setlevel 20", "setzarn 50", "wear 3", "learnskills"];

    public static PvPResult? Result => Person.Seen<MatchResultPopupUI>().FirstOrDefault()?.Result;

    public static void OpenLeague(this Person player, string entry)
    {
        player.Click("Arena");
        player.Click(entry);
        player.WaitFor("the league", () => Person.CanClick("Ranks"));
    }

    /// <summary>Strikes, which leads to the nearest enemy, and uses skills and the partner as they come.</summary>
    public static void Fight(this Person player, string until, Func<bool> isOver, float seconds = 130)
    {
        Key[] keys = [Key.J, Key.J, Key.K, Key.J, Key.K, Key.J, Key.L, Key.J, Key.L, Key.J, Key.J, Key.Q];
        var frame = 0;
        player.WaitFor(until, () =>
        {
            if (++frame % 6 == 0)
                player.Hand.Press(keys[frame / 6 % keys.Length]);
            return isOver();
        }, seconds);
    }

    /// <summary>The health of every hero, by its index.</summary>
    public static string Healths()
    {
        var others = VezDataManager.ArenaPVPData.Members.Select(other => other.HeroIdx);
        return string.Join(' ', others.Append(VezDataManager.Hero.hero_idx).Order().Select(HealthOf));

        static string HealthOf(long hero) => $"{hero}:{VezPlayerManager.Instance.GetPlayer(hero).Actor()?.Attr.HP}";
    }

    /// <summary>
    /// Ends the count before a match. Does nothing if that is over by the time that the server hears of it.
    /// </summary>
    public static void SkipCount() => VezNetworkManger.TCP_PVP!.ReqCheatGame("skipcount", 0);

    /// <summary>Leaves so many seconds of the match.</summary>
    public static void Hurry(int seconds) => VezNetworkManger.TCP_PVP!.ReqCheatGame("settime", seconds);
}
