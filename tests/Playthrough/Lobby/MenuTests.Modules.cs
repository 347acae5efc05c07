using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Framework.PopupUIType;

namespace Playthrough.Tests;

/// <summary>What the lobby tells by itself: dots, hot times, banners, the chat.</summary>
partial class MenuTests
{
    void SeeWhatGoesOn(SystemLanguage language, string heroName)
    {
        // A new player has a stage to play, something in the codex and wishes free, which is also a notice. The dot of
        // the gifts comes with the minutes.
        Assert.Equal(["Collection", "Gacha", "More", "News", "WorldMap"], DottedButtons().Except(["Gifts"]));
        VezDataManager.GameData.IsNewPost = true;
        Assert.Contains("Mail", DottedButtons());

        var isKorean = language == SystemLanguage.Korean;
        VezDataManager.NetData.AddChattingLog_Guild(new OvrinProtocol.GuildChatting
        {
            Sendername = isKorean ? "마로" : "Maro",
            Message = isKorean
                ? "오늘 밤 에레노스 같이 가실 분? 활 쓰시는 분 한 자리 남았어요"
                : "Erenos tonight? We still need somebody with a bow",
        });
        var answer = isKorean ? "저요! <size=60>{0}" : "Me! <size=60>{0}";
        VezNetworkManger.TCPChatting!.ReqChatting_Public(answer);
        player.Read($"{heroName} : {answer}");

        TurnTo(banner: 2);
        player.Shoot("what-goes-on");
        Assert.Equal(0, player.MeasureSteadyFrame());
        Opens("Banner", LobbyEventContentUI);
        TurnTo(banner: 1);
        player.Shoot("offer");
        Opens("Banner", LobbyShopPromotionPopupUI);
        TurnTo(banner: 3);
        player.Shoot("event");
        TurnTo(banner: 4);
        player.Shoot("news");
        player.Click("Banner");
        player.Read(Content.Load<string>($"Pages/Articles/{Community.ChannelCode}/1")!);
        player.Watch(1);
        player.Shoot("article");
        player.Click(Texts.OkToClose);
        player.Watch(0.5f);

        // The server's week has no hour without one.
        player.Hold(nameof(HotTimeBuffIcon), () =>
        {
            var hotTimes = VezDataManager.HotTimeEvent.GetActiveEventsAll();
            player.WaitFor("what the hot time gives", () => hotTimes.Exists(hotTime => Person.Sees(hotTime.ToolTipMessage)));
            player.Watch(0.4f);
            player.Shoot("hot-time");
        });
        Assert.Equal(None, Screens.GetActivePopup());

        // For the hero's page, which comes next.
        VezDataManager.GameData.GetNewItemIDXs.Add(VezDataManager.Hero.item_inventory.Keys.First());
        VezProxyManager.GetGameProxy()!.OnSellUpdate();
        Assert.Contains("HeroInfo", DottedButtons());
    }

    static IEnumerable<string> DottedButtons() => Screens.GetCanvas()!.GameObject
        .GetAllBelow<LobbyAlram>()
        .Where(dot => dot.GetBelow<Image>())
        .Select(dot => dot.GameObject.GetAbove<Selectable>()!.Name)
        .Order();

    /// <summary>Turns to a banner by the arrow, so that it stays for all of its time.</summary>
    void TurnTo(int banner)
    {
        do
            player.Click("NextBanner");
        while (!GameObject.Find("Banner")!.GetAllBelow<Toggle>()[banner - 1].IsOn);
        player.Watch(0.5f);
    }
}
