using Engine.Graphics;
using Game.App;
using Game.Render;

namespace Game.Tests;

public sealed class RendererManagerTests : IDisposable
{
    readonly GameFixture game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_change_reaches_the_kinds_that_it_is_meant_for_while_they_are_active()
    {
        var manager = VezRendererManager.Instance;
        RendererSetting[] settings = [Make<CRTRendererSetting>(), Make<CRTRendererSetting>(), Make<BGRendererSetting>()];
        settings[1].Enabled = false;

        manager.SetColor("_Color", Color.Black, RendererSettingType.UTIL_CRT);

        var colors = settings.Select(s => s.GetBelow<Renderer>()!.Material!.GetColor("_Color"));
        Assert.Equal([true, false, false], colors.Select(color => color == Color.Black));

        static T Make<T>() where T : RendererSetting, new()
        {
            var model = VezAssetBundleManager.Instantiate("Monster/Quill")!;
            var setting = model.GetOrAdd<T>();
            setting.AddRenderers<Renderer>(model, true, "");
            return setting;
        }
    }
}
