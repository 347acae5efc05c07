using Engine.Assets;
using Engine.Core;
using Engine.Graphics.Particles;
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
        Assert.True(game.PlayUntil(() => VezUIManager.IsInstance() && VezUIManager.Instance.GetCanvas() != null));
        popup = RectTransform.Create("Popup", VezUIManager.Instance.GetDynamicPanel());
        VezUIManager.Instance.SetCanvasSortingLayer(popup.GameObject.Add<Canvas>(), "Dynamic", 200);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Effects_lie_over_their_popup_and_go_when_they_are_over()
    {
        var once = VezEffectManager.Instance.PlayUIEffect("Fx/UI_FX_SkillUp", popup, 1)!.resObject!;
        var lasting = VezEffectManager.Instance.PlayUIEffect("Fx/UI_FX_GuideQuest", popup, 1)!.resObject!;
        Assert.All(once.GetAllBelow<ParticleSystem>(), s => Assert.Equal(("Dynamic", 201), (s.SortingLayer, s.Order)));
        game.World.Play(0.3f);
        Assert.Contains(once.GetAllBelow<ParticleSystem>(), s => s.Count > 0);
        game.World.Play(3);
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
        effect.ShowEffect(true, () => shown.Add("second"));
        game.World.Play(1.5f);
        Assert.Empty(shown);
        game.World.Play(3);
        Assert.Equal(["second"], shown);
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
        main.SetActiveEffectPanels(false);
        Assert.True(effect.GameObject.ActiveInHierarchy && effect.Position.Y < place.Y - 5000);
        main.SetActiveEffectPanels(true);
        Assert.Equal(place, effect.Position);
    }
}
