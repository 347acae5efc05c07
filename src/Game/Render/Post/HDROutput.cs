using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Model;

namespace Game.Render;

/// <summary>Finishes the picture of the world as the quality and the kind of scene want it.</summary>
public sealed class HDROutput : BaseHDROutput
{
    /// <summary>The world as it was drawn last, before it was finished. All shaders have it as "_ScreenMap".</summary>
    public RenderTexture? ScreenTexture { get; private set; }

    protected override void Apply(RenderTexture picture, RenderTexture into)
    {
        base.Apply(picture, into);
        Publish(picture);
    }

    protected override void OnDisable() => Publish(null);

    void Publish(RenderTexture? picture) => Material.Shared.Set(ids.ScreenTexHashID, ScreenTexture = picture);

    public void Refresh(GraphicOptionValue eOption)
    {
        Enabled = eOption != GraphicOptionValue.Low;
        IsColorCorrection = IsFXAA = false;
        SetHDRProperties();
    }

    /// <summary>Finishes the picture as the level of quality and the player's choice of soft battles want it.</summary>
    public void SetHDRProperties()
    {
        switch (VezSceneManager.CurrentScene?.GetSceneType())
        {
            case SceneType.SplashScene:
                break;
            case SceneType.LobbyScene:
                if (LoadHDRPropertiesAsset() is { } lobby)
                    Take(lobby);
                break;
            default:
                GlowThreshold = 1;
                GlowPreIntensity = 1;
                GlowIntensity = 2;
                BlurSpread = 0;
                OutputRatio = 0.3f;
                var isSoft = VezDataManager.Option.BlurEffect == GameOptionValue.On;
                BloomIntensity = isSoft ? 1 : 0.5f;
                OutputIntensity = isSoft ? 0.5f : 1;
                break;
        }
    }

    static HDRProperties? LoadHDRPropertiesAsset() =>
        VezAssetBundleManager.ResourcesLoad<GameObject>($"Scene/HDRProperties/{World.Current.Scenes.Current}_HDRProperties") is var record
            && record
            ? record.Get<HDRProperties>() : null;

    void Take(HDRProperties from)
    {
        BloomIntensity = from.BloomIntensity;
        GlowThreshold = from.GlowThreshold;
        GlowPreIntensity = from.GlowPreIntensity;
        GlowIntensity = from.GlowIntensity;
        BlurSpread = from.BlurSpread;
        OutputIntensity = from.OutputIntensity;
        OutputRatio = from.OutputRatio;
        BlurGlowIntensity = from.BlurGlowIntensity;
        CCAmount = from.CCAmount;
        CCBrightness = from.CCBrightness;
        CCContrast = from.CCContrast;
        CCGamma = from.CCGamma;
        CCCoeffs = from.CCCoeffs;
    }
}
