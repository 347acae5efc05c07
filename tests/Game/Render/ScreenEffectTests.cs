/*
 * Plays the effects of the user interface over a popup and checks their drawing order, their
 * timing and their callbacks. The constructor creates the proxy manager and the main canvas, waits
 * until VezUIManager has that canvas, and then gives the popup a sorting layer. Each test adds its
 * effect to the popup or below it, starts it and moves game time to moments before and after each
 * change.
 */
using Engine.Core;
using Engine.Graphics.Particles;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Render;
using Game.UI.Framework;

namespace Game.Tests.Render;

public sealed class ScreenEffectTests : IDisposable
{
    readonly GameFixture game = new();
    readonly RectTransform popup;

    public ScreenEffectTests()
    {
        new GameObject("Bus").Add<VezProxyManager>();
        EngineObject.Instantiate(Content.Load<GameObject>("Cells/MainCanvas")!);
        // The canvas does not have to be there right after it is made, and the lines below cannot
        // do without it.
        Assert.True(game.PlayUntil(() => VezUIManager.IsInstance() && VezUIManager.Instance.GetCanvas() != null));
        popup = RectTransform.Create("Popup", VezUIManager.Instance.GetDynamicPanel());
        // Order 200 is the base that the expected orders of the particles, 201 and 200 to 299, are
        // measured from.
        VezUIManager.Instance.SetCanvasSortingLayer(popup.GameObject.Add<Canvas>(), "Dynamic", 200);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Effects_lie_over_their_popup_and_go_when_they_are_over()
    {
        var once = VezEffectManager.Instance.PlayUIEffect("Fx/UI_FX_SkillUp", popup, 1)!.resObject!;
        var lasting = VezEffectManager.Instance.PlayUIEffect("Fx/UI_FX_GuideQuest", popup, 1)!.resObject!;
        // The popup's order 200 plus the 1 handed to PlayUIEffect gives 201, on the popup's own
        // layer.
        Assert.All(once.GetAllBelow<ParticleSystem>(), s => Assert.Equal(("Dynamic", 201), (s.SortingLayer, s.Order)));
        game.World.Play(0.3f);
        Assert.Contains(once.GetAllBelow<ParticleSystem>(), s => s.Count > 0);
        game.World.Play(3);
        // An effect that runs once destroys its object when it is over, while a lasting one stays
        // until somebody removes it.
        Assert.False(once);
        Assert.True(lasting);
    }

    [Fact]
    public void A_result_is_shown_once_even_if_its_effect_begins_anew()
    {
        List<string> shown = [];
        var effect = popup.GameObject.Add<LobbyCombineEffect>();
        effect.ShowEffect(false, () => shown.Add("first"));
        game.World.Play(1);
        // Begins again one second into the first run. The time counts from here, so nothing is
        // reported 1.5 seconds later, and the first callback must be dropped rather than called
        // late.
        effect.ShowEffect(true, () => shown.Add("second"));
        game.World.Play(1.5f);
        Assert.Empty(shown);
        game.World.Play(3);
        Assert.Equal(["second"], shown);
    }

    [Theory]
    [InlineData(false, "Combine_Result_Blue Smelting_Result_Blue Card_Lighting")]
    [InlineData(true, "Combine_Result_Yellow Smelting_Result_Yellow Card_Lighting")]
    public void A_combined_item_ends_in_the_light_of_its_kind_over_its_popup(bool isGreat, string lights)
    {
        var effect = popup.GameObject.Add<LobbyCombineEffect>();
        VezUIManager.Instance.AddPopupUI(popup.GameObject.Add<CombinePopup>());
        VezUIManager.Instance.AddActivePopup(popup.Get<CombinePopup>()!);
        // The other kind goes first on the same component, so that lights left over from it would
        // show up among the names.
        foreach (var kind in new[] { !isGreat, isGreat })
        {
            effect.ShowEffect(kind, null);
            game.World.Play(3);
        }
        var shown = Enumerable.Range(0, popup.ChildCount)
            .Select(i => popup.GetChild(i).GameObject)
            .Where(child => child.ActiveSelf);
        // Cuts the prefix and the ending of a copy: UI_FX_Card_Lighting(Clone) becomes
        // Card_Lighting.
        Assert.Equal(lights, string.Join(' ', shown.Select(child => child.Name["UI_FX_".Length..^"(Clone)".Length])));
        Assert.All(popup.GameObject.GetAllBelow<ParticleSystem>(), s => Assert.InRange(s.Order, 200, 299));
    }

    /// <summary>
    /// Carries nothing but its type, by which the popup counts as the one for the result of
    /// combining.
    /// </summary>
    sealed class CombinePopup : UIPopup
    {
        public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCombineResultPopupUI;
    }

    [Fact]
    public void A_promotion_shows_its_item_and_tells_when_it_is_over()
    {
        var effect = popup.GameObject.Add<LobbyPromotionEffect>();
        var isOver = false;
        var item = RectTransform.Create("Item", popup).GameObject;
        effect.m_goPromotionEffect_Item = item;
        // Set before the routine starts and before the total is asked for, which comes to 3.1
        // seconds with it.
        effect.m_fArrEffectTime[0] = 1.2f;
        effect.StartRoutine(effect.StartPromotionAction(new(), () => isOver = true));
        Assert.Equal(3.1f, effect.GetTotalTime(), 0.001f);
        // The item shows at 2.3 seconds and is hidden at 3.3, but the callback comes only after
        // that, by 3.6. Hiding the item and reporting the end are two separate steps.
        game.World.Play(2.3f);
        Assert.True(item.ActiveSelf);
        game.World.Play(1);
        Assert.False(item.ActiveSelf || isOver);
        game.World.Play(0.3f);
        Assert.True(isOver);
    }

    [Fact]
    public void A_flight_crosses_the_screen_in_a_second_each_time_it_is_switched_on()
    {
        var flight = RectTransform.Create("Flight", popup).GameObject.Add<DropItemChaseEffectUI>();
        var from = RectTransform.Create("From", popup);
        var to = RectTransform.Create("To", popup);
        from.AnchoredPosition = new(-400, 0);
        to.AnchoredPosition = new(400, 0);
        flight.m_goStartTarget = from.GameObject;
        flight.StartChase(to.GameObject, new(0, 1, 0), 0.5f, 4, fDelayTime: 0.2f);
        // The delay of 0.2 and one second of flight add up to the 1.2 played here. At 0.1 the
        // object still waits at its start, at 0.5 it is high on its arc, and at 1.2 it has arrived
        // and is switched off.
        for (var use = 0; use < 2; use++)
        {
            flight.CreateTargetObject("Fx/UI_FX_Toggle_Particle");
            game.World.Play(0.1f);
            Assert.True(flight.m_goRootAxeObject!.ActiveSelf && flight.Transform.Position == from.Position);
            game.World.Play(0.4f);
            Assert.True(flight.Transform.Position.Y > from.Position.Y + 50);
            game.World.Play(0.7f);
            Assert.True(!flight.m_goRootAxeObject.ActiveSelf && flight.Transform.Position == to.Position);
            // The second round must replace the object of the first, not pile another on top of
            // it.
            Assert.Equal(1, flight.Transform.ChildCount);
            flight.GameObject.SetActive(false);
            // Switching on starts the flight again with the targets and times given once to
            // StartChase.
            flight.GameObject.SetActive(true);
        }
    }

    [Theory]
    [InlineData(ButtonEventEffect.ButtonEventType.Down, true, true, true)]
    [InlineData(ButtonEventEffect.ButtonEventType.Up, true, false, true)]
    [InlineData(ButtonEventEffect.ButtonEventType.Down, false, false, false)]
    public void A_button_of_the_game_plays_its_effect(
        ButtonEventEffect.ButtonEventType when, bool isUsable, bool onDown, bool onUp)
    {
        var button = EngineObject.Instantiate(Content.Load<GameObject>("Cells/Button")!, popup);
        var effect = button.Add<ButtonEventEffect>();
        effect.m_eEventType = when;
        effect.m_goActiveObject = new("Effect");
        button.Get<Selectable>()!.Interactable = isUsable;
        effect.m_goActiveObject.SetActive(false);
        game.World.Play(0.5f);
        var hand = new Hand();
        // The hand works in screen coordinates, so the button's place is converted through the
        // canvas above the popup.
        hand.Down(Canvas.Above(popup)!.WorldToScreen(button.Transform.Position));
        game.World.Play(0.1f);
        // An effect for Down is there as soon as the button is pressed and stays after the
        // release; one for Up waits for the release. A button that cannot be used shows neither.
        Assert.Equal(onDown, effect.m_goActiveObject.ActiveSelf);
        hand.Up();
        game.World.Play(0.1f);
        Assert.Equal(onUp, effect.m_goActiveObject.ActiveSelf);
    }

    [Fact]
    public void Effects_of_a_hidden_panel_go_on_out_of_sight()
    {
        var main = GameObject.FindFirst<BaseMainUI>()!;
        var effect = RectTransform.Create("Effect", popup);
        var panel = popup.GameObject.Add<UIEffectAutoHide>();
        panel.m_arrEffect.Add(effect.GameObject);
        main.ListEffectObject.Add(popup.GameObject);
        var place = effect.Position;
        main.SetActiveEffectPanels(false);
        // Hiding twice must change nothing. If the second call took the hidden place for the real
        // one, showing would leave the effect far below the screen.
        main.SetActiveEffectPanels(false);
        // The effect is moved out of sight and stays active, so it goes on running.
        Assert.True(effect.GameObject.ActiveInHierarchy && effect.Position.Y < place.Y - 5000);
        main.SetActiveEffectPanels(true);
        Assert.Equal(place, effect.Position);
    }
}
