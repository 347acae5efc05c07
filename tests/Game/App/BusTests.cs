using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Tests;

public class BusTests
{
    readonly World world = new();
    static readonly List<string> heard = [];

    public BusTests()
    {
        heard.Clear();
        ComponentFactory.AddChildComponent<VezProxyManager>();
    }

    static GameProxy Proxy => VezProxyManager.GetGameProxy()!;

    sealed class Listener : EventMessageHandler
    {
        public Action? Then;

        void Hear(string what)
        {
            heard.Add($"{Name} {what}");
            Then?.Invoke();
        }

        public override void OnNextStage() => Hear("next");
        public override void OnChangeShopToggle(ShopTapType shopType) => Hear($"tab {shopType}");
        public override void OnChangeShopToggle(uint shopId) => Hear($"shop {shopId}");
        public override void OnAddBuffLog(long iUserIdx, uint BuffTemplateIdx) => Hear($"buff {iUserIdx}");
        public override void OnShowPopup(PopupUIType type, object? obj) => Hear($"popup {type} {obj}");
        public override void OnButtonStateChange(object? oParam) => Hear($"state {oParam ?? "none"}");
    }

    static Listener Listen(string name) => new GameObject(name).Add<Listener>();

    [Fact]
    public void Listeners_hear_an_event_in_their_order_once_for_each_connection()
    {
        var a = Listen("A");
        Listen("B");
        Proxy.ConnectHandler(a);

        Proxy.NextStage();
        Assert.Equal(["A next", "B next", "A next"], heard);

        heard.Clear();
        a.GameObject.SetActive(false);
        a.GameObject.SetActive(true);
        Proxy.NextStage();
        Assert.Equal(["B next", "A next", "A next"], heard);
    }

    [Fact]
    public void Who_comes_during_an_event_hears_it_and_who_goes_does_not()
    {
        var a = Listen("A");
        var b = Listen("B");
        Listen("C");
        a.Then = () =>
        {
            a.Then = null;
            EngineObject.DestroyNow(b.GameObject);
            Listen("D");
        };

        Proxy.NextStage();

        Assert.Equal(["A next", "C next", "D next"], heard);
    }

    [Fact]
    public void One_that_fails_keeps_an_event_from_no_other_and_the_sender_is_told()
    {
        Listen("A").Then = () => throw new InvalidOperationException("A is broken");
        Listen("B");

        Assert.Equal("A is broken", Assert.Throws<InvalidOperationException>(Proxy.NextStage).Message);
        Assert.Equal(["A next", "B next"], heard);
    }

    [Fact]
    public void A_popup_without_an_argument_gets_0_and_other_events_a_plain_null()
    {
        Listen("A");

        Proxy.ShowPopupUI(PopupUIType.LobbyGachaUI);
        Proxy.OnButtonStateChange(null);

        Assert.Equal(["A popup LobbyGachaUI 0", "A state none"], heard);
    }

    public static TheoryData<string, object?[], string> Named => new()
    {
        { "OnNextStage", [], "A next" },
        { "OnChangeShopToggle", [default(ShopTapType)], $"A tab {default(ShopTapType)}" },
        { "OnChangeShopToggle", [7u], "A shop 7" },
        { "OnAddBuffLog", [5, 1u], "A buff 5" },
        { "OnButtonStateChange", [null], "A state none" },
        { "OnChangeShopToggle", [7], "" },
        { "OnNextStage", [1], "" },
        { "onNextStage", [], "" },
        { "ToString", [], "" },
    };

    [Theory, MemberData(nameof(Named))]
    public void An_event_raised_by_name_reaches_the_handler_that_takes_its_values(string name, object?[] values, string expected)
    {
        Assert.False(Proxy.NotifyToHandler(name, values)); // nobody listens
        Listen("A");

        Assert.Equal(expected != "", Proxy.NotifyToHandler(name, values));
        Assert.Equal(expected, string.Join(',', heard));
    }

    [Fact]
    public void All_events_are_there_in_their_order()
    {
        Assert.Equal("OnChangeLanguage", GameProxy.Handlers[0].Name);
        Assert.Equal("OnTimesUpSubscriptionProductAcquisition", GameProxy.Handlers[^1].Name);
    }

    [Fact]
    public void Before_the_start_there_is_no_bus()
    {
        using var other = new World();
        Assert.Null(VezProxyManager.GetGameProxy());
        Assert.Empty(other.Roots);
    }
}
