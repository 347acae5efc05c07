using System.Text.Json;
using Game.Model;
using Game.UI.Account;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>The way to the player's data. It is there even where no game runs around it.</summary>
public sealed partial class VezDataManager : MonoSingleton<VezDataManager>
{
    const string UserKey = "UserIDX", ItemKey = "ItemBadge", RuneKey = "RuneBadge", CoreKey = "CoreBadge",
        CostumeKey = "CostumeBadge", StorageKey = "StorageBadge";

    public static GameData GameData { get; private set; } = NewSession();
    public static GameOptionData Option { get; private set; } = new();
    public static HotTimeEventData HotTimeEvent { get; private set; } = new();
    public static NetworkData NetData { get; private set; } = new(GameData);
    public static UserData User => NetData.User;

    /// <summary>The hero that is played.</summary>
    public static HeroData Hero => NetData.ActiveHero;
    public static ArenaPvPGameData ArenaPVPData => Hero.ArenaTcpGameData;
    public static WorldBossData worldBossData => Hero.worldBossData;

    /// <summary>Forgets a game that ran in this process before; to be called when another one starts.</summary>
    internal static void BeginAnew()
    {
        GameData = NewSession();
        Option = new();
        HotTimeEvent = new();
        NetData = new(GameData);
        m_hasNetworkData = false;
        m_untold.Clear();
        ForwardNews();
    }

    protected override void Init() => Preferences.SavingFailed += NoteSavingFailed;

    protected override void OnDestroy()
    {
        Preferences.SavingFailed -= NoteSavingFailed;
        base.OnDestroy();
    }

    static bool m_hasNetworkData;

    /// <summary>
    /// Makes heroes that can be shown before a login brings the player's own; to be called when the tables are there.
    /// </summary>
    public static void InitNetworkData()
    {
        NetData.SetStandaloneUserData();
        m_hasNetworkData = true;
    }

    /// <summary>Forgets the account, if there can be one yet.</summary>
    public static void ClearData()
    {
        if (m_hasNetworkData)
        {
            SaveBadgeToPlayerPrefs(); // the next login reads it again
            NetData.ClearUserData();
        }
        GameData.eContinueAuto = eAutoMode.Mode_None;
        // A restart may have broken off a talk.
        GameData.isStoryTalkStart = false;
        GameData.isStoryTalkPause = false;
    }

    // ---- What outlives the program

    static readonly Queue<string> m_untold = [];

    /// <summary>Tells the player something in a dialog, as soon as no change of scenes would sweep that away.</summary>
    public static void TellSoon(string message) => m_untold.Enqueue(message);

    /// <summary>A guest whose sign-in is not kept loses the account, so the player is told.</summary>
    static void NoteSavingFailed() => TellSoon(LocalizeSetting.GetText(ConstString.SAVING_FAILED));

    protected override void OnFrame()
    {
        if (m_untold.Count > 0
            && VezGameSystem.Instance.IsManagerInitialized
            && !VezSceneManager.Instance.IsLoading
            && !AutoFade.isFade)
            MessagePopupExtension.ConfirmDlg(m_untold.Dequeue());
    }

    protected override void OnQuit()
    {
        Option.IntroCharacterType = CharacterConstant.NONE;
        Option.IntroLevel = IntroLevel.CharacterInfo;
        SaveBadgeToPlayerPrefs();
        Preferences.Save();
    }

    /// <summary>
    /// Keeps what the player hasn't looked at, and whom the player doesn't want to hear. Nothing without a login.
    /// </summary>
    public static void SaveBadgeToPlayerPrefs()
    {
        if (User.user_idx == 0)
            return;
        var blocked = new ChattingBlockCollection { blockList = GameData.chattingBlockList };
        Preferences.Set(GameData.chattingBlockKey, blocked.ToString());
        Preferences.Set(UserKey, User.user_idx.ToString());
        Preferences.Set(ItemKey, JsonSerializer.Serialize(GameData.GetNewItemIDXs));
        Preferences.Set(RuneKey, JsonSerializer.Serialize(GameData.GetNewRuneIDXs));
        Preferences.Set(CoreKey, JsonSerializer.Serialize(GameData.GetNewCoreIDXs));
        Preferences.Set(CostumeKey, JsonSerializer.Serialize(GameData.GetNewCostumeIDXs));
        Preferences.Set(StorageKey, JsonSerializer.Serialize(GameData.GetNewStorageIDs));
    }

    /// <summary>
    /// After a login: what the account had not looked at when it was played last. What another one left stays where it
    /// is.
    /// </summary>
    public static void LoadBadgeFromPlayerPrefs()
    {
        if (Preferences.GetText(UserKey) != User.user_idx.ToString())
            return;
        Take(ItemKey, GameData.GetNewItemIDXs);
        Take(RuneKey, GameData.GetNewRuneIDXs);
        Take(CoreKey, GameData.GetNewCoreIDXs);
        Take(CostumeKey, GameData.GetNewCostumeIDXs);
        Take(StorageKey, GameData.GetNewStorageIDs);
    }

    static void Take<T>(string key, List<T> into)
    {
        if (!Preferences.Has(key))
            return;
        try
        {
            var kept = JsonSerializer.Deserialize<List<T>>(Preferences.GetText(key)) ?? [];
            into.Clear();
            into.AddRange(kept);
        }
        catch (JsonException e)
        {
            VezLogManager.Warning("What {0} kept is damaged: {1}", key, e.Message);
        }
    }
}
