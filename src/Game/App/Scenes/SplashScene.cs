using System.Collections;
using System.Diagnostics;
using Engine.Audio;
using Engine.Core;
using Game.Model;
using Game.UI.Account;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>
/// The title, and all that has to be there before anybody can sign in: the service, the bundles, the data tables, the
/// other managers. A restart comes back here. Its screen shows the progress and takes over when everything is there.
/// </summary>
public sealed class SplashScene : BaseScene
{
    const long Mebibyte = 1 << 20;
    const long SpaceToSpare = 100 * Mebibyte;
    const float ShortWait = 0.5f;
    const float TablesShare = 0.9f, CreepPerFrame = 0.02f;

    /// <summary>How far the start has come, from 0 to 1.</summary>
    public float LoadingProgress { get; private set; }

    /// <summary>How many of how many things are there.</summary>
    public string LoadingMessage { get; private set; } = "";

    /// <summary>Not everything is there yet.</summary>
    public bool IsLoading { get; private set; } = true;

    public override SceneType GetSceneType() => SceneType.SplashScene;

    public override void InitSessionCheck()
    {
        if (VezSessionManager.IsInstance())
            VezSessionManager.Instance.StopSessionCheck();
    }

    public override void InitScene()
    {
        var system = VezGameSystem.Instance;
        if (system.IsReserveRestartGame)
            VezGameSystem.LogOut();
        system.IsReserveRestartGame = false;
        system.RestartMessageId = 0;
        system.LobbyMode = LobbyModeType.NONE;
        // The last scene may have asked something on its way out, and who waits for that can't sign in.
        Web?.WebLogOut(true);
        if (VezLoginManager.IsInstance())
            VezLoginManager.Instance.LogOut();
        if (VezTimeManager.IsInstance())
            VezTimeManager.Instance.CleanUp();
        VezDataManager.ClearData();
        Now.RaidDifficulty = RaidLevel.NORMAL;
        // What the last player has not read is not for the next.
        foreach (var kind in LobbyScene.Notices)
            Screens.DeleteReservedMessages(kind);
        VezBadgeManager.isReceiveNewChatting = false;

        if (!VezObjectManager.Instance.CreateWorld())
            VezLogManager.Error("Failed to create world");
        VezRendererManager.Instance.RefreshEnvironment();
        if (VezAssetBundleManager.IsInstance())
            VezAssetBundleManager.Instance.ClearTiskelManagers();
        StartRoutine(CoWaitLoading());
        Screens.ClearPreviousUI();
    }

    /// <summary>Plays the scene's music: the sources that are called BGM…</summary>
    public void PlayBgm()
    {
        foreach (var source in Bgm())
            source.Play();
    }

    /// <summary>Stops the scene's music, since something else is to be heard.</summary>
    public void StopBgm()
    {
        foreach (var source in Bgm())
            source.Stop();
    }

    static IEnumerable<AudioSource> Bgm() =>
        from root in GameObjectFactory.GetRootGameObject()
        from source in root.GetAllBelow<AudioSource>()
        where source.Name.StartsWith("BGM", StringComparison.Ordinal)
        select source;

    IEnumerator CoWaitLoading()
    {
        yield return Wait.RealSeconds(ShortWait);
        yield return VezGameSystem.WaitFor("the service information",
            () => !QRVUtility.IsAsking && VezAssetBundleManager.IsInstance());
        QRVUtility.CheckQRV(); // its dialog stays; the rest goes on beneath it

        yield return CoBundles();
        if (VezAssetBundleManager.Instance.IsPreloadError)
        {
            OnPreloadError();
            yield break;
        }
        yield return CoWaitAdditionalDownload();
        yield return CoTables();
        yield return VezGameSystem.WaitFor("the managers", () => VezGameSystem.Instance.IsManagerInitialized,
            () => LoadingProgress = Math.Min(1, LoadingProgress + CreepPerFrame));
        VezSoundManager.Instance.Load(); // a repair has thrown them away
        yield return VezGameSystem.WaitFor("the sounds", () => VezSoundManager.Instance.IsDoneLoad);
        LoadingProgress = 1;
        yield return Wait.RealSeconds(ShortWait);

        IsLoading = false;
        var sinceStart = DateTime.Now - Process.GetCurrentProcess().StartTime;
        VezLogManager.Debug("The title is ready {0:0.0} s after the start", sinceStart.TotalSeconds);
        Bus?.AssetBundlePreloadComplate();
        CheckRevision();
    }

    // ---- Bundles

    IEnumerator CoBundles()
    {
        var assets = VezAssetBundleManager.Instance;
        var bundles = BundleManager.Instance;
        assets.InitTiskelManagers();
        yield return VezGameSystem.WaitFor("the list of bundles",
            () => bundles.currentStatus >= BundleManager.STATUS.LOADED_BUNDLEINFO);
        if (bundles.currentStatus == BundleManager.STATUS.LOADED_BUNDLEINFO)
            yield return CheckAllowPredownload();
        yield return VezGameSystem.WaitFor("the download", () => assets.IsPreloadComplete || assets.IsPreloadError, () =>
        {
            if (bundles.currentStatus == BundleManager.STATUS.PREDOWNLOADING)
                ShowProgress(bundles.downloadingProgress, bundles.curPreloadCount, bundles.maxPreloadCount);
        });
    }

    /// <summary>Asks before much is fetched. Whoever says no leaves the game.</summary>
    IEnumerator CheckAllowPredownload()
    {
        var total = BundleManager.Instance.totalPreloadSize;
        if (VezDataManager.Option.UseVoiceAsset == GameOptionValue2.On)
            total += Math.Max(0, VezAssetBundleManager.IsBundleNeedDownload(VoiceBundle));
        var needed = total + SpaceToSpare;
        var isAnswered = false;
        if (VezGameServicesManager.GetRemainMemorySize() < needed)
            MessagePopupExtension.ConfirmDlg(
                LocalizeSetting.GetTextFormat(ConstString.ASSETBUNDLE_DOWNLOAD_INSUFFICIENT_SPACE, Mebibytes(needed)),
                LocalizeSetting.GetText(ConstString.COMMON_BUTTON_QUIT), "", false, OnClickQuit, null);
        else
            MessagePopupExtension.ConfirmDlg(
                LocalizeSetting.GetTextFormat(ConstString.ASSETBUNDLE_DOWNLOAD_INFORMATION, Mebibytes(total)),
                LocalizeSetting.GetText(ConstString.ASSETBUNDLE_DOWNLOAD_BUTTON),
                LocalizeSetting.GetText(ConstString.COMMON_BUTTON_CANCEL),
                true, () => isAnswered = true, OnClickQuit);
        yield return Wait.Until(() => isAnswered);
        VezAssetBundleManager.Instance.StartBundleDownload();
        if (!VezGameSystem.Instance.VoiceDownloadConfirm)
            VezGameSystem.CountFirstTime(AdjustEventType.PATCH_DOWNLOAD_CONFIRM);
    }

    /// <summary>The bundle that holds the voices of the player's language.</summary>
    public static string VoiceBundle => "sound_" + LocalizeSetting.CurrentVoiceLanguage.ToString().ToLowerInvariant();

    /// <summary>Voices that are not here are offered once, then kept up to date.</summary>
    IEnumerator CoWaitAdditionalDownload()
    {
        var option = VezDataManager.Option;
        var missing = VezAssetBundleManager.IsBundleNeedDownload(VoiceBundle);
        if (option.UseVoiceAsset == GameOptionValue2.Off || missing < 1)
            yield break;
        if (option.UseVoiceAsset == GameOptionValue2.None
            && LocalizeSetting.IsSupportedVoice(LocalizeSetting.CurrentLanguage))
        {
            MessagePopupExtension.ConfirmDlg(
                LocalizeSetting.GetTextFormat(ConstString.ASSETBUNDLE_VOICE_DOWNLOAD_INFO, Mebibytes(missing)),
                LocalizeSetting.GetText(ConstString.ASSETBUNDLE_DOWNLOAD_BUTTON),
                LocalizeSetting.GetText(ConstString.COMMON_BUTTON_CANCEL),
                true, () => option.UseVoiceAsset = GameOptionValue2.On, () => option.UseVoiceAsset = GameOptionValue2.Off);
            yield return Wait.Until(() => option.UseVoiceAsset != GameOptionValue2.None);
            if (option.UseVoiceAsset == GameOptionValue2.On)
                VezGameSystem.CountFirstTime(AdjustEventType.VOICE_DOWNLOAD_CONFIRM);
        }
        if (option.UseVoiceAsset != GameOptionValue2.On)
            yield break;
        var request = VezAssetBundleManager.LoadBundleAsync(VoiceBundle);
        yield return VezGameSystem.WaitFor("the voices", () => request.IsDone, () => ShowProgress(request.Progress, 1, 1));
    }

    // ---- Tables

    IEnumerator CoTables()
    {
        yield return VezGameSystem.WaitFor("the manager of the tables", TableLoader.IsInstance);
        var tables = TableLoader.Instance;
        tables.StartAsyncLoad();
        yield return VezGameSystem.WaitFor("the data tables", () => tables.IsDoneLoad,
            () => ShowProgress(TablesShare * tables.TotalLoadProgress, tables.CurrentLoadCount, tables.TemplateCount));
    }

    // ---- What can go wrong

    /// <summary>Bundles of another state of the game than this one would show wrong things.</summary>
    void CheckRevision()
    {
        var version = VezGameSystem.Instance.BuildVersionInfo;
        version.MakeMessage();
        var published = BundleManager.Instance.bundleSvnRevisionFromCDN;
        if (published == version.BundleSvnVersion)
            return;
        var report = $"OnSvnVersionError - FromCDN {published}FromBundle {version.BundleSvnVersion}";
        VezLogManager.Error(report);
        var logins = VezLoginManager.Instance;
        Web?.ReqClientErrorTxt("OnSvnVersionError",
            $"Nickname - {MyHero.Nickname} CountryCode - {logins.ISOCountryCode} OS - {logins.GetOSCode()} Desc - {report}");
        OfferRetry(() =>
        {
            VezSoundManager.Instance.RemoveMainAudioController();
            BundleManager.Instance.ClearCache();
            OnClickRetry();
        });
    }

    void OnPreloadError()
    {
        VezLogManager.Error("The bundles can't be had: {0}", VezAssetBundleManager.Instance.PreloadError);
        OfferRetry(OnClickRetry);
    }

    static void OfferRetry(Action retry) => MessagePopupExtension.ConfirmDlg(
        LocalizeSetting.GetText(ConstString.ASSETBUNDLE_DOWNLOAD_FAILED),
        LocalizeSetting.GetText(ConstString.COMMON_BUTTON_RETRY),
        LocalizeSetting.GetText(ConstString.COMMON_BUTTON_QUIT), true, retry, OnClickQuit);

    void OnClickRetry()
    {
        LoadingProgress = 0;
        VezAssetBundleManager.Instance.ClearTiskelManagers();
        VezSceneManager.Instance.LoadScene(SceneType.SplashScene, 0);
    }

    static void OnClickQuit() => World.Current.Quit();

    void ShowProgress(float progress, int there, int all)
    {
        LoadingProgress = progress;
        LoadingMessage = $"({there,3:##}/{all,3:##})";
    }

    static long Mebibytes(long bytes) => (bytes + Mebibyte - 1) / Mebibyte;
}
