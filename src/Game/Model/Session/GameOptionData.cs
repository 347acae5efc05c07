using System.Runtime.CompilerServices;
using Game.Net;
using Game.UI.Account;
using Rules.Model;
using Rules.Tables;

namespace Game.Model;

/// <summary>
/// The options, kept on this device under the names of <see cref="GameOptionType"/>: but for two, those of the
/// properties.
/// </summary>
public sealed class GameOptionData
{
    const string Graphic = nameof(GameOptionType.Graphic), IntroCharacter = nameof(GameOptionType.IntroCharacter);

    public GraphicOptionValue GameGraphic
    {
        get
        {
            var level = Get(GraphicOptionValue.Count, Graphic);
            return level is >= 0 and < GraphicOptionValue.Count
                ? level
                : GameGraphic = Render.GraphicOptionSetting.AutoChooseQualityLevel();
        }
        set => Save((int)value, Graphic);
    }

    /// <summary>How loud music is, from 0 to 1.</summary>
    public float BgmVolume { get => Get(1f); set => Save(Math.Clamp(value, 0, 1)); }
    /// <summary>How loud everything but music is, from 0 to 1.</summary>
    public float FxVolume { get => Get(1f); set => Save(Math.Clamp(value, 0, 1)); }

    public bool PlayVoice { get => Get(true); set => Save(value); }

    /// <summary>Whether voices that don't come with the game are fetched.</summary>
    public GameOptionValue2 UseVoiceAsset { get => Get(GameOptionValue2.None); set => Save((int)value); }

    public GameOptionValue Effect { get => Get(GameOptionValue.On); set => Save((int)value); }
    public GameOptionValue Vibrates { get => Get(GameOptionValue.Off); set => Save((int)value); }
    public GameOptionValue PlatformsPhoto { get => Get(GameOptionValue.Off); set => Save((int)value); }
    public GameOptionValue PlatformReceives { get => Get(GameOptionValue.Off); set => Save((int)value); }
    public GameOptionValue BlurEffect { get => Get(GameOptionValue.Off); set => Save((int)value); }

    /// <summary>Battles are seen from nearer.</summary>
    public bool CameraZoom { get => Get(false); set => Save(value); }

    /// <summary>A hero was made on this device, and nothing has been told to the player's phone yet.</summary>
    public bool FirstSignUp { get => Get(true); set => Save(value); }

    /// <summary>The promotion of the first lobby has been shown.</summary>
    public bool FirstLobby { get => Get(false); set => Save(value); }

    /// <summary>Who was looked at last in the intro.</summary>
    public CharacterConstant IntroCharacterType
    {
        get => Get(CharacterConstant.NONE, IntroCharacter);
        set => Save((int)value, IntroCharacter);
    }

    /// <summary>How far the intro has come.</summary>
    public IntroLevel IntroLevel { get => Get(IntroLevel.CharacterInfo); set => Save((int)value); }

    public bool DayTimePushAllow { get => Get(true); set => Save(value); }
    public bool NightPushAllow { get => Get(true); set => Save(value); }
    public bool WorldBossInviteAllow { get => Get(true); set => Save(value); }

    /// <summary>Both kinds of push messages as the server keeps them.</summary>
    public PushRecvType PushOption =>
        (DayTimePushAllow ? PushRecvType.DAYTIME_SUBSCRIBE : 0) | (NightPushAllow ? PushRecvType.NIGHTTIME_SUBSCRIBE : 0);

    static float Get(float otherwise, [CallerMemberName] string key = "") => Preferences.GetFloat(key, otherwise);

    static bool Get(bool otherwise, [CallerMemberName] string key = "") => Preferences.GetBool(key, otherwise);

    static T Get<T>(T otherwise, [CallerMemberName] string key = "") where T : struct, Enum
    {
        var number = Preferences.GetInt(key, Unsafe.As<T, int>(ref otherwise));
        return Unsafe.As<int, T>(ref number);
    }

    // A slider changes it in each frame. The screen that shows it saves when it closes.
    static void Save(float value, [CallerMemberName] string key = "") => Preferences.Set(key, value);

    static void Save(int value, [CallerMemberName] string key = "")
    {
        Preferences.Set(key, value);
        Preferences.Save();
    }

    static void Save(bool value, [CallerMemberName] string key = "")
    {
        Preferences.Set(key, value);
        Preferences.Save();
    }
}
