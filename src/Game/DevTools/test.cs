using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;

namespace Game.DevTools;

/// <summary>
/// A sample of the road to assets: one picture is asked for and waited for, the next is taken at once, and each lives
/// in a scope.
/// </summary>
public sealed class @test : Component
{
    public Image? image;
    public string First = "UI/Icon/Mail", Second = "UI/Tutorial/Arrow";

    protected override void OnStart() => StartRoutine(Show());

    IEnumerator Show()
    {
        var assets = VezAssetBundleManager.Instance;
        assets.InitTiskelManagers();
        assets.StartBundleDownload();
        yield return Wait.Seconds(1);

        MemoryScope.BeginScope("Intro");
        var request = VezAssetBundleManager.ResourcesLoadAsync<Sprite>(First);
        yield return request;
        if (image)
            image.Sprite = request.Asset;
        yield return Wait.Seconds(1);

        MemoryScope.BeginNextScope();
        yield return Wait.Seconds(1);
        if (image)
            image.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>(Second);
        yield return Wait.Seconds(2);
        yield return MemoryScope.EndPrevScope(); // the first picture goes
    }
}
