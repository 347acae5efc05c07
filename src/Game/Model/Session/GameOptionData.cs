using System.Runtime.CompilerServices;
using Game.Net;
using Game.UI.Account;
using Rules.Model;
using Rules.Tables;

namespace Game.Model;

/// <summary>The options, kept on this device under the names of <see cref="GameOptionType"/>.</summary>
public sealed class GameOptionData
{
    public GraphicOptionValue GameGraphic
    {
        get => Get(GameOptionType.Graphic, GraphicOptionValue.Count) is >= 0 and < GraphicOptionValue.Count and var level ? level
            : GameGraphic = Render.GraphicOptionSetting.AutoChooseQualityLevel();
        set => Save(GameOptionType.Graphic, (int)value);
    }

    /// <summary>From 0 to 1.</summary>
    public float BgmVolume { get =>
        Get(GameOptionType.BgmVolume, 1f); set => Save(GameOptionType.BgmVolume, Math.Clamp(value, 0, 1)); }
    public float FxVolume { get =>
        Get(GameOptionType.FxVolume, 1f); set => Save(GameOptionType.FxVolume, Math.Clamp(value, 0, 1)); }

    public bool PlayVoice { get => Get(GameOptionType.PlayVoice, true); set => Save(GameOptionType.PlayVoice, value); }

    /// <summary>Whether voices that don't come with the game are fetched.</summary>
    public GameOptionValue2 UseVoiceAsset { get => Get(GameOptionType.UseVoiceAsset, GameOptionValue2.None); set =>
        Save(GameOptionType.UseVoiceAsset, (int)value); }

    public GameOptionValue Effect { get =>
        Get(GameOptionType.Effect, GameOptionValue.On); set => Save(GameOptionType.Effect, (int)value); }
    public GameOptionValue Vibrates { get =>
        Get(GameOptionType.Vibrates, GameOptionValue.Off); set => Save(GameOptionType.Vibrates, (int)value); }
    public GameOptionValue PlatformsPhoto { get => Get(GameOptionType.PlatformsPhoto, GameOptionValue.Off); set =>
        Save(GameOptionType.PlatformsPhoto, (int)value); }
    public GameOptionValue PlatformReceives { get => Get(GameOptionType.PlatformReceives, GameOptionValue.Off); set =>
        Save(GameOptionType.PlatformReceives, (int)value); }
    public GameOptionValue BlurEffect { get =>
        Get(GameOptionType.BlurEffect, GameOptionValue.Off); set => Save(GameOptionType.BlurEffect, (int)value); }

    /// <summary>Battles are seen from nearer.</summary>
    public bool CameraZoom { get =>
        Get(GameOptionType.CameraZoom, false); set => Save(GameOptionType.CameraZoom, value); }

    /// <summary>A hero was made on this device, and nothing has been told to the player's phone yet.</summary>
    public bool FirstSignUp { get =>
        Get(GameOptionType.FirstSignUp, true); set => Save(GameOptionType.FirstSignUp, value); }

    /// <summary>The promotion of the first lobby has been shown.</summary>
    public bool FirstLobby { get =>
        Get(GameOptionType.FirstLobby, false); set => Save(GameOptionType.FirstLobby, value); }

    /// <summary>Who was looked at last in the intro.</summary>
    public CharacterConstant IntroCharacterType { get => Get(GameOptionType.IntroCharacter, CharacterConstant.NONE); set => Save(GameOptionType.IntroCharacter, (int)value); }

    /// <summary>How far the intro has come.</summary>
    public IntroLevel IntroLevel { get =>
        Get(GameOptionType.IntroLevel, IntroLevel.CharacterInfo); set => Save(GameOptionType.IntroLevel, (int)value); }

    public bool DayTimePushAllow { get =>
        Get(GameOptionType.DayTimePushAllow, true); set => Save(GameOptionType.DayTimePushAllow, value); }
    public bool NightPushAllow { get =>
        Get(GameOptionType.NightPushAllow, true); set => Save(GameOptionType.NightPushAllow, value); }
    public bool WorldBossInviteAllow { get =>
        Get(GameOptionType.WorldBossInviteAllow, true); set => Save(GameOptionType.WorldBossInviteAllow, value); }

    /// <summary>Both kinds of push messages as the server keeps them.</summary>
    public PushRecvType PushOption =>
        (DayTimePushAllow ? PushRecvType.DAYTIME_SUBSCRIBE : 0) | (NightPushAllow ? PushRecvType.NIGHTTIME_SUBSCRIBE : 0);

    static float Get(GameOptionType option, float otherwise) =>
        Preferences.GetFloat(Names<GameOptionType>.Of(option), otherwise);

    static bool Get(GameOptionType option, bool otherwise) =>
        Preferences.GetBool(Names<GameOptionType>.Of(option), otherwise);

    static T Get<T>(GameOptionType option, T otherwise) where T : struct, Enum
    {
        var number = Preferences.GetInt(Names<GameOptionType>.Of(option), Unsafe.As<T, int>(ref otherwise));
        return Unsafe.As<int, T>(ref number);
    }

    // A slider changes it in each frame. The screen that shows it saves when it closes.
    static void Save(GameOptionType option, float value) => Preferences.Set(Names<GameOptionType>.Of(option), value);

    static void Save(GameOptionType option, int value)
    {
        Preferences.Set(Names<GameOptionType>.Of(option), value);
        Preferences.Save();
    }

    static void Save(GameOptionType option, bool value)
    {
        Preferences.Set(Names<GameOptionType>.Of(option), value);
        Preferences.Save();
    }
}
