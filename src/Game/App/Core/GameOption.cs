using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Game.Model;
using Game.Render;
using Rules.Model;

namespace Game.App;

/// <summary>Applies what the player has chosen in the options.</summary>
public sealed class GameOption : Component
{
    const int FramesInASecond = 30;

    float m_targetHeight;

    /// <summary>The pixels that the window has, whatever the world is drawn with.</summary>
    public Vector2 NativeResolution => Screen.Size;

    static GameOptionData Option => VezDataManager.Option;

    /// <summary>Applies all options; to be called before anything is seen or heard.</summary>
    public void InitOption()
    {
        VezLogManager.Info("DeviceModel : {0}", ThisDevice.Model);
        Time.TargetFrameRate = FramesInASecond;
        Screen.NeverSleeps = true;
        ApplayGraphicsOption(Option.GameGraphic);
        ApplaySoundVolumeOption(Option.BgmVolume, Option.FxVolume);
    }

    public void ApplayGraphicsOption(GraphicOptionValue eValue)
    {
        GraphicOptionSetting.UpdateQualitySettings(eValue);
        ChangeResolution(eValue == GraphicOptionValue.Ultra ? 720 : 576);
        VezRendererManager.Instance.RefreshEnvironment(eValue);
    }

    /// <summary>Holds for the logo and the title as well, which sound before there is a sound manager.</summary>
    public void ApplaySoundVolumeOption(float bgmVolume, float fxVolume) =>
        VezSoundManager.SetVolumes(bgmVolume, fxVolume);

    /// <summary>
    /// The world's picture gets so many lines, but never more than the window. The UI is always as sharp as the screen.
    /// </summary>
    public void ChangeResolution(float fTargetHeight)
    {
        m_targetHeight = fTargetHeight;
        FitWindow();
    }

    protected override void OnFrame() => FitWindow(); // the player may pull at it

    void FitWindow() =>
        World.Current.Service<Drawing>().Quality.Lines = (int)Math.Min(NativeResolution.Y, m_targetHeight);

    /// <summary>Changes an option by its kind. Those that it does not know are left alone.</summary>
    public void ChangeOption(GameOptionType type, int value)
    {
        var onOrOff = (GameOptionValue)value;
        switch (type)
        {
            case GameOptionType.Graphic: ChangeGameGraphic((GraphicOptionValue)value); break;
            case GameOptionType.Effect: Option.Effect = onOrOff; break;
            case GameOptionType.Vibrates: Option.Vibrates = onOrOff; break;
            case GameOptionType.BlurEffect: Option.BlurEffect = onOrOff; break;
            case GameOptionType.PlatformsPhoto: Option.PlatformsPhoto = onOrOff; break;
            case GameOptionType.PlatformReceives: Option.PlatformReceives = onOrOff; break;
        }
    }

    /// <summary>Shows another level of quality. Whoever offers the choice stores it afterwards.</summary>
    public void ChangeGameGraphic(GraphicOptionValue value)
    {
        if (value != Option.GameGraphic)
            ApplayGraphicsOption(value);
    }
}
