using Engine.Core;
using Game.App;
using Game.Model;

namespace Game.Render;

/// <summary>Finishes the picture of the world as the quality and the kind of scene want it.</summary>
public sealed class HDROutput : BaseHDROutput
{
    public void Refresh(GraphicOptionValue eOption)
    {
        Enabled = eOption != GraphicOptionValue.Low;
        IsColorCorrection = IsFXAA = false;
        SetHDRProperties();
    }

    /// <summary>Also after the player has chosen whether battles are soft.</summary>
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
                (GlowThreshold, GlowPreIntensity, GlowIntensity, BlurSpread, OutputRatio) = (1, 1, 2, 0, 0.3f);
                (BloomIntensity, OutputIntensity) = VezDataManager.Option.BlurEffect == GameOptionValue.On ? (1f, 0.5f) : (0.5f, 1f);
                break;
        }
    }

    static HDRProperties? LoadHDRPropertiesAsset() =>
        VezAssetBundleManager.ResourcesLoad<GameObject>($"Scene/HDRProperties/{World.Current.Scenes.Current}_HDRProperties")?.Get<HDRProperties>();

    void Take(HDRProperties from)
    {
        (BloomIntensity, GlowThreshold, GlowPreIntensity, GlowIntensity) = (from.BloomIntensity, from.GlowThreshold, from.GlowPreIntensity, from.GlowIntensity);
        (BlurSpread, OutputIntensity, OutputRatio, BlurGlowIntensity) = (from.BlurSpread, from.OutputIntensity, from.OutputRatio, from.BlurGlowIntensity);
        (CCAmount, CCBrightness, CCContrast, CCGamma, CCCoeffs) = (from.CCAmount, from.CCBrightness, from.CCContrast, from.CCGamma, from.CCCoeffs);
    }
}
