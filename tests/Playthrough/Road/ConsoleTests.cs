using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.DevTools;
using Game.UI.Framework;
using Game.UI.InGame;
using Game.UI.Lobby;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>The developers' console, with its setting and without.</summary>
public sealed class ConsoleTests : StoryJourney
{
    Person player = null!;

    public override void Dispose()
    {
        Environment.SetEnvironmentVariable("ZARN_CHEATS", null);
        base.Dispose();
    }

    sealed class Listener : EventMessageHandler
    {
        public readonly List<int> Heard = [];

        public override void OnRememverWarPoint(int warPoint) => Heard.Add(warPoint);
    }

    static bool IsOpen => VezUIManager.Instance.FindActivePopupUI(PopupUIType.ConsoleViewUI);

    [Fact]
    public void A_developer_asks_for_help_changes_the_game_and_sees_errors()
    {
        Environment.SetEnvironmentVariable("ZARN_CHEATS", "1");
        player = Begin("Odessa");
        LobbyUI.Current!.OnUIClickGameConsole();
        player.WaitFor("the console", () => IsOpen);
        player.Press(Key.Backquote);
        player.WaitFor("the console to go", () => !IsOpen);
        SetOut(player);
        GameMainUI.Current!.OnUIClickGameConsole();
        player.WaitFor("the console in a battle", () => IsOpen);
        player.Press(Key.Backquote);
        player.Press(Key.Backquote);
        Enter("HELP pe");
        player.Shoot("help");
        Assert.False(Person.Sees("Execute cls"));
        player.Click<ConsoleItem>("the line of speed", row => row.GetBelow<Text>()!.Value.StartsWith("Execute speed"));
        player.Read("Help speed : Param1 = Single : 1 is normal");
        Assert.Equal("speed Single", GameObject.FindFirst<InputField>()!.Value);
        Enter("");
        Assert.True(Person.Sees("speed Single (1 is normal)"));
        Enter("speed 0.5");
        Assert.Equal(0.5f, Time.Scale);
        Enter("speed 1");
        Enter("dance");
        Assert.True(Person.Sees("dance (help lists the commands)"));

        var listener = new GameObject("Listener").Add<Listener>();
        Enter("proxy OnRememverWarPoint 5");
        Assert.Equal([5], listener.Heard);

        player.Expect("refuses the cheat");
        Enter("additem 1");
        Assert.True(Person.Sees("refuses the cheat"));
        SeeTheCheats();
        SeeAnError();
    }

    void SeeTheCheats()
    {
        var items = VezDataManager.Hero.item_inventory.Count;
        Enter("addgold 700");
        Assert.Equal(700, VezDataManager.Hero.gold);
        Enter("settopitem");
        player.WaitFor("the best gear", () => VezDataManager.Hero.item_inventory.Count == items + 8);
        Assert.Equal(8, VezDataManager.Hero.item_inventory.Values.Count(item => item.context.m_eGrade == GradeType.GRADE_LEGENDARY));
        Enter($"addrune {Tables.ItemRune.Collection.Keys.First()}");
        Enter($"addcore {Tables.ItemCore.Collection.Keys.First()}");
        Enter($"addcostume {Tables.ItemCostume.Collection.Keys.First()}");
        var hero = VezDataManager.Hero;
        Assert.Equal((1, 1, 1), (hero.rune_inventory.Count, hero.CoreInventory.Count, hero.costume_inventory.Count));
        Enter("systeminfo");
        Enter("cls");
        Assert.DoesNotContain(Person.Seen<ConsoleItem>(), row => row.Alive);
        player.Press(Key.Backquote);
        Assert.False(IsOpen);
    }

    void SeeAnError()
    {
        player.Expect("The well is dry");
        VezLogManager.Error("The well is dry");
        player.Watch(4.5f);
        Assert.True(Person.Sees("The well is dry") && Person.Sees("frames a second"));
        player.ShootNow("error");
        player.Watch(0.7f);
        Assert.False(Person.Sees("The well is dry"));
        for (var i = 0; i < 3; i++)
            player.Click("HiddenLogButton");
        player.Read("The well is dry");
        player.Shoot("log");
    }

    [Fact]
    public void Without_the_setting_there_is_no_way_in()
    {
        player = Begin("Odessa");
        player.Press(Key.Backquote);
        VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.ConsoleViewUI);
        CommandManager.Instance.CommandAction("addgold 700");
        player.WaitForServer();
        Assert.Equal((false, false, 0), (IsOpen, Person.CanClick("HiddenLogButton"), VezDataManager.Hero.gold));

        server.TakesCheats = false;
        player.StartAgain(() =>
        {
            server.Die();
            server.ComeBack();
        });
        player.Expect("refuses the cheat");
        player.Cheat("addgold 700");
        Assert.Equal(0, VezDataManager.Hero.gold);
        player.CompareWithFreshSignIn();
    }

    void Enter(string line)
    {
        player.Write(line);
        player.Press(Key.Enter);
        player.WaitForServer();
    }
}
