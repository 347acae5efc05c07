using System.Collections;
using Engine.Audio;
using Engine.Core;
using Game.Battle;
using Rules.Model;

namespace Game.App;

/// <summary>
/// Everything that sounds. One controller brings the sounds that are always there; scenes, stages and languages bring
/// more while they last. A name that nobody brought plays nothing.
/// </summary>
public sealed class VezSoundManager : MonoSingleton<VezSoundManager>
{
    const string AUDIO_CONTROLLER_ROOT = "Sound/AudioController/";
    const string Main = "AudioController_Main", Lobby = "AudioController_Lobby", Ingame = "AudioController_Ingame";
    const string HitByAnybody = "common_fx_Axe_Monster_Hit_01", NoSound = "0";

    static readonly string[] categories = Enum.GetNames<eAudioCategory>();

    // By what is in the name of the thing that drops.
    static readonly (string Model, string Sound)[] dropSounds =
    [
        ("Gold", "common_ui_GoldDrop_01"), ("ACCESSORY_ITEMBOX", "commom_ui_ItemBox_02"),
        ("ARMOR_ITEMBOX", "commom_ui_ItemBox_01"), ("WEAPON_ITEMBOX", "commom_ui_ItemBox_03"),
    ];

    readonly Dictionary<string, GameObject> m_dicAddedAC = [];
    GameObject? m_goMainAC;
    bool m_isLoading;

    /// <summary>The main sounds are there, or never will be: then the game goes on in silence.</summary>
    public bool IsDoneLoad { get; private set; }

    protected override void Init() => Load();

    /// <summary>Loads the main sounds, unless they are there.</summary>
    public void Load()
    {
        if (!IsDoneLoad && !m_isLoading)
            StartRoutine(CoInitialize());
    }

    IEnumerator CoInitialize()
    {
        m_isLoading = true;
        var request = VezAssetBundleManager.ResourcesLoadAsync<GameObject>(AUDIO_CONTROLLER_ROOT + Main);
        if (!request.IsDone)
            yield return request;
        SetMainAudioController(request.Asset, request.Error);
    }

    /// <summary>Loads the main sounds at once, for whoever can't wait a frame.</summary>
    public void InitAudioController()
    {
        var template = VezAssetBundleManager.ResourcesLoad<GameObject>(AUDIO_CONTROLLER_ROOT + Main);
        SetMainAudioController(template, $"there is no {Main}");
    }

    void SetMainAudioController(GameObject? template, object? error)
    {
        if (!template)
            VezLogManager.Error("The game is silent: {0}", error);
        else if (!m_goMainAC)
            m_goMainAC = Instantiate(template, Transform);
        SetVolumes(VezDataManager.Option.BgmVolume, VezDataManager.Option.FxVolume);
        m_isLoading = false;
        IsDoneLoad = true;
    }

    /// <summary>Throws the main sounds away, when the bundles are about to be fetched again.</summary>
    public void RemoveMainAudioController()
    {
        DestroyNow(m_goMainAC);
        m_goMainAC = null;
        IsDoneLoad = false;
    }

    // ---- Controllers that come and go

    /// <summary>The controller with the sounds of a kind of scene; "" for none.</summary>
    public static string GetAdditionalPrefabNname(SceneType eScene) => eScene switch
    {
        SceneType.IntroScene or SceneType.LobbyScene => AUDIO_CONTROLLER_ROOT + Lobby,
        SceneType.GameScene or SceneType.ReverseStoryScene or SceneType.RaidScene or SceneType.DailyInvasionScene
            or SceneType.InfiniteTowerScene or SceneType.PVPScene or SceneType.ArenaScene or SceneType.WorldBossScene
            => AUDIO_CONTROLLER_ROOT + Ingame,
        _ => "",
    };

    public void OnInitScene(SceneType eScene)
    {
        if (GetAdditionalPrefabNname(eScene) is not "" and var path)
            LoadAdditionalAudioController(path);
    }

    /// <summary>Until the scene ends. Voices of the player's language come along, if they are here.</summary>
    public void LoadAdditionalAudioController(string path)
    {
        LoadInternal(path);
        var voices = GetLocalizedPath(path);
        if (VezDataManager.Option.PlayVoice && VezAssetBundleManager.IsAssetNeedDownload<GameObject>(voices) == 0)
            LoadInternal(voices);
    }

    public bool IsLoadedAudioController(string szACName) => m_dicAddedAC.ContainsKey(szACName);

    void LoadInternal(string path)
    {
        if (IsLoadedAudioController(path) || VezAssetBundleManager.Instantiate(path, Transform) is not { } made)
            return;
        if (made.Get<AudioController>() is { IsAdditional: true })
        {
            m_dicAddedAC[path] = made;
            return;
        }
        VezLogManager.Error("Invalid audio controller object : \"{0}\"", path);
        DestroyNow(made);
    }

    static string GetLocalizedPath(string path)
    {
        var language = LocalizeSetting.CurrentVoiceLanguage.ToString();
        return string.Join('/', path.Split('/').Select(part => part switch
        {
            "AudioController" => language,
            _ when part.StartsWith("AudioController_") => $"{part}_{language}",
            _ => part,
        }));
    }

    public void OnClearScene()
    {
        StopBGM(0);
        foreach (var controller in m_dicAddedAC.Values)
            Destroy(controller);
        m_dicAddedAC.Clear();
    }

    // ---- Playing

    public void PlayBGM(string id, float volume = 1, float delay = 0, float startTime = 0) =>
        Sounds.PlayMusic(id, volume, delay, startTime);

    public void ChangeBGM(string id) => PlayBGM(id);

    public void StopBGM(float fadeOutLength) => Sounds.StopMusic(fadeOutLength);

    /// <summary>Plays a sound from where the target is, wherever it goes.</summary>
    public void PlaySound(string id, GameObject target, float fDelayTime = 0, float fVolume = 1) =>
        Sounds.PlayAndForget(id, target.Transform, fVolume, fDelayTime);

    public void PlayUISound(string id, float fDelayTime = 0, float fVolume = 1) =>
        Sounds.PlayAndForget(id, null, fVolume, fDelayTime);

    public void PlayVoice(string id, float fVolume = 1)
    {
        if (VezDataManager.Option.PlayVoice)
            Sounds.PlayAndForget(id, null, fVolume);
    }

    public void StopVoice(string id) => Sounds.Stop(id);

    public void PauseSound(string strCategory) => Sounds.Pause(strCategory, true);

    public void UnPauseSound(string strCategory) => Sounds.Pause(strCategory, false);

    public bool IsValidSoundID(string szSoundID) => Sounds.Find(szSoundID) != null;

    /// <summary>How many seconds a sound lasts; 0 if there is no such sound.</summary>
    public float GetAudioLength(string id) => Sounds.Find(id)?.Length ?? 0;

    // ---- Sounds of a battle

    /// <summary>A hero is hit: by the weapon of that monster, or by one that anybody could have.</summary>
    public void PlayHitByMobSound(GameObject goPlayer, MonsterLifeObject? cAttacker)
    {
        var weapon = cAttacker
            ? Tables.Monster.GetMonsterResInfo(cAttacker.UnitID)?.m_szWeaponSoundID
            : null;
        PlaySound(weapon is null or "" or NoSound ? HitByAnybody : weapon, goPlayer);
    }

    /// <summary>A hero hits somebody, with its own weapon or with that of the body which it has taken.</summary>
    public void PlayCommonHitCharSound(GameObject goByPlayer, GameObject goTarget)
    {
        if (goByPlayer.Get<PlayerLifeObject>() is not { } hero)
            return;
        var sound = hero.IsSpiritMob()
            ? Tables.PC.GetPCInfo(hero.UnitID)?.m_szWeaponSoundID
            : $"common_fx_HiteffectSound_{hero.m_szExcelSheetName}_01";
        if (sound is not (null or NoSound))
            PlaySound(sound, goTarget);
    }

    /// <summary>Plays what something sounds like that falls to the ground.</summary>
    public void PlayItemDropSoundDelayed(GameObject goTarget, string szDropModel)
    {
        foreach (var (model, sound) in dropSounds)
            if (szDropModel.Contains(model))
            {
                PlaySound(sound, goTarget);
                return;
            }
    }

    // ---- Volumes, from 0 to 1

    /// <summary>The volume of all sounds together.</summary>
    public float GlobalVolume { get => Sounds.Volume; set => Sounds.Volume = value; }

    public void SetBgmVolume(float fVolume) => Sounds.SetVolume(nameof(eAudioCategory.BGM), fVolume);

    /// <summary>The volume of everything but music.</summary>
    public void SetFxVolume(float fVolume) => SetVolumes(GetCurrentBgmVolume(), fVolume);

    public float GetCurrentBgmVolume() => Sounds.GetVolume(nameof(eAudioCategory.BGM));

    public float GetCurrentFxVolume() => Sounds.GetVolume(nameof(eAudioCategory.FX));

    internal static void SetVolumes(float music, float allElse)
    {
        foreach (var category in categories)
            Sounds.SetVolume(category, category == nameof(eAudioCategory.BGM) ? music : allElse);
    }
}
