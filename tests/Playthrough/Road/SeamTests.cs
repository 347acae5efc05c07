using Game.App;
using Game.UI.Framework;
using Protocol.Packets;
using Rules.Tables;
using static Game.UI.Framework.PopupUIType;

namespace Playthrough.Tests;

/// <summary>What the game can be asked for, though no button of a desktop leads to it.</summary>
public sealed class SeamTests : Journey
{
    const uint GoesOnAsGuest = 201040006, TurnedAway = 201040009, CantBeLinked = 201040010;

    static PopupUIType Top => VezUIManager.Instance.GetActivePopup();

    [Fact]
    public void Popups_without_a_button_open_a_screen_that_can_be_left()
    {
        var player = Begin("Seam", "setlevel 60", "setstory 15", "setzarn 50");
        foreach (var (asked, opened) in new[]
        {
            (AccountSelectHero, LobbyHeroSelectUI), (LobbyInventoryUI, LobbyHeroInventory), (LobbyToolBox, LobbyStorageBox),
            (LobbyItemRecommendViewer, LobbyItemCollection), (InGameGuildPvPPopupUI, LobbyGuildPVPPopupUI),
            (LobbyInfiniteTowerPopupUI_Test, LobbyInfinityEntrancePopupUI), (LobbyGuestNotice, LobbyGuestNotice),
        })
        {
            VezProxyManager.GetGameProxy()!.ShowPopupUI(asked);
            player.WaitForServer();
            player.Shoot($"{asked}");
            Assert.Equal(opened, Top);
            player.Press(Engine.Input.Key.Escape);
            player.WaitFor($"the lobby after {asked}", () => Top == None && Person.CanClick("WorldMap"));
        }
    }

    [Fact]
    public void What_needs_another_company_is_refused_in_words()
    {
        var player = Begin("Seam");
        var web = VezNetworkManger.Web!;
        var other = (int)PlatformCode.FACEBOOK;
        var cantBeLinked = TemplateExtension.GetText(CantBeLinked);
        var turnedAway = TemplateExtension.GetTextFormat(TurnedAway, (int)OvrinProtocol.ErrorCode.NotExsitsUseridx);

        web.ReqLinkAccount("", other, 0, "proof", 0);
        Hear(cantBeLinked);
        web.ReqChangeAccount("", other, 0, "proof", 0);
        Hear(cantBeLinked);
        web.ReqGuestToConvertPlatform(0, 0, "proof", other);
        player.Read(GoesOnAsGuest);

        player.Relaunch();
        player.Read(TouchToStart);
        VezNetworkManger.Web!.ReqFindPlatformIdLinkedPlatform("proof", default, default, PlatformCode.FACEBOOK);
        Hear(turnedAway);
        VezNetworkManger.Web.ReqCancelLeaveGame("proof", 0, 0, other);
        Hear(turnedAway);

        void Hear(string words)
        {
            player.Read(words);
            player.Click(Confirm);
        }
    }
}
