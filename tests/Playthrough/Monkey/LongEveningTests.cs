using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;
using static Game.UI.Framework.PopupUIType;

namespace Playthrough.Tests;

public sealed class LongEveningTests : Journey
{
    static readonly PopupUIType[] screens =
    [
        LobbyHeroInfoPopupUI, LobbyHeroInventory, LobbyRuneInventory, LobbyHeroCostume, LobbyStorageBox,
        LobbySkillUI, LobbyFollowerPopupUI, LobbyMissionPopupUI, LobbyPostPopupUI, LobbyFriendUI, LobbyGachaUI,
        PopupUIType.ChattingPopupUI, GameOptionUI,
    ];

    Person player = null!;

    /// <summary>Takes minutes, so it runs only when asked for: "-explicit only" to the test program.</summary>
    [Fact(Explicit = true)]
    public void An_hour_through_lobby_and_battles_ends_with_the_memory_of_its_tenth_minute()
    {
        player = Begin("Evening", "setlevel 60", "setstory 15", "setzarn 50", "wear 6", "addstamina 900", "addraidticket 60");
        var start = Time.RealNow;

        var early = UsedAfter(minutes: 10);
        var late = UsedAfter(minutes: 60);

        Assert.InRange(late.Bytes, 0, early.Bytes * 1.03);
        Assert.InRange(late.Objects, 0, early.Objects * 1.01);
        Assert.InRange(late.Assets, 0, early.Assets * 1.03);

        (long Bytes, int Objects, int Assets) UsedAfter(int minutes)
        {
            while (true)
            {
                PlayRound();
                var sweep = Content.ReleaseUnused();
                player.WaitFor("the sweep", () => sweep.IsDone);
                var bytes = GC.GetTotalMemory(forceFullCollection: true);
                var objects = World.Current.Roots.Sum(root => root.GetAllBelow<Component>(inactive: true).Count);
                var assets = Content.Count;
                Console.WriteLine($"{(Time.RealNow - start) / 60:0.0} minutes: {bytes} bytes, {objects} objects, {assets} assets");
                if (Time.RealNow - start >= minutes * 60)
                    return (bytes, objects, assets);
            }
        }
    }

    /// <summary>Some screens, and a battle of each kind that can be had all evening.</summary>
    void PlayRound()
    {
        foreach (var screen in screens)
        {
            VezProxyManager.GetGameProxy()!.ShowPopupUI(screen);
            player.WaitForServer();
            player.Watch(3);
            CloseAll();
        }
        Fight("WorldMap", "Story", "Start");
        Fight("WorldMap", "Zarn", "Illusions", "Stage_1", "Start");
        Fight("Challenges", "Raids", "Enter", "Start");
    }

    void Fight(params string[] way)
    {
        player.GoAndFight(way, HasResult);
        player.WaitForServer();
        player.Watch(8);
        VezProxyManager.GetGameProxy()!.EndStage(LobbyModeType.MODE_LOBBY);
        player.WaitForScene(SceneType.LobbyScene);
        player.WaitForServer();
        player.Watch(3);
        CloseAll();
    }

    static bool HasResult() =>
        VezUIManager.Instance.GetActivePopup() is InGameStoryResultUI or InGameZarnResultUI or InGameRaidResultUI;

    void CloseAll()
    {
        VezUIManager.Instance.HideAllPopupUI();
        player.Watch(1);
    }
}
