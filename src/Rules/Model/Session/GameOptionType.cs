/*
 * Numbers the options from 0 without gaps, so that the last member can give their total.
 */
namespace Rules.Model;

/// <summary>The options. Each is kept under its own name.</summary>
public enum GameOptionType
{
    Graphic = 0,
    BgmVolume = 1,
    FxVolume = 2,
    PlayVoice = 3,
    UseVoiceAsset = 4,
    Effect = 5,
    Vibrates = 6,
    PlatformsPhoto = 7,
    PlatformReceives = 8,
    CurrentStageID = 9,
    FirstSignUp = 10,
    FirstLobby = 11,
    IntroCharacter = 12,
    IntroLevel = 13,
    Language = 14,
    VoiceLanguage = 15,
    DayTimePushAllow = 16,
    NightPushAllow = 17,
    WorldBossInviteAllow = 18,
    BlurEffect = 19,
    CameraZoom = 20,
    /// <summary>
    /// Not an option itself: 0 to 20 make 21, so a new option goes before it and raises it by one.
    /// </summary>
    Count = 21,
}
