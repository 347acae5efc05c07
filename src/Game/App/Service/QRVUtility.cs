using System.Collections;
using Engine.Assets;
using Engine.Core;
using Game.DevTools;
using Game.UI.Account;
using Game.UI.Framework;
using Rules.Model;

namespace Game.App;

/// <summary>
/// Asks, before anything else, whether the service is open and where its servers are: at the start, before a login, and
/// when the player comes back to the game.
/// </summary>
public static class QRVUtility
{
    const int Tries = 3;
    const float SecondsBetweenTries = 0.3f;

    static readonly RecurringDialog stateDialog = new();
    static QRVSetting? m_QRVSetting;
    static bool isOutOfReach;
    static int questions;

    public static QRVSetting QRVSetting
    {
        get => m_QRVSetting ??= QRVSetting.Load();
        set
        {
            m_QRVSetting = value;
            isOutOfReach = false;
        }
    }

    /// <summary>The service is being asked.</summary>
    public static bool IsAsking => questions > 0;

    static float Patience => LocalizeSetting.CurrentLanguage == SystemLanguage.Korean ? 5 : 15;

    /// <summary>A routine that ends when there is an answer, or none after several tries.</summary>
    public static IEnumerator RunQRVProcess()
    {
        questions++;
        try
        {
            yield return QRVSetting.UseQRV ? SendQRVPacket() : DownloadTestQRVData();
        }
        finally
        {
            questions--; // also when whoever asked has been stopped
        }
    }

    static IEnumerator SendQRVPacket()
    {
        var version = typeof(QRVUtility).Assembly.GetName().Version!.ToString(2);
        QRVJsonData? answer = null;
        for (var i = 0; i < Tries && answer == null; i++)
        {
            if (i > 0)
                yield return Wait.RealSeconds(SecondsBetweenTries);
            var question = new Download(QRVSetting.QRV_URL.Replace("{VERSION}", version), Patience);
            VezLogManager.Debug("SendQRVPacket Url : {0}", question.Address);
            yield return question;
            if (question.Error == null)
                answer = QRVJsonData.Read(question.Text, VezGameServicesManager.GetLanguageCode());
            else
                VezLogManager.Error("RunQRVProcess Error= {0}", question.Error);
        }
        isOutOfReach = answer == null;
        if (answer != null)
            QRVSetting.SetQRVData(answer);
    }

    /// <summary>Testers may lay an answer ready for one build, which leads it to servers of its own.</summary>
    static IEnumerator DownloadTestQRVData()
    {
        if (QRVSetting.TestDataURL == "" || BuildInfo.LoadAsset() is not { } build)
            yield break;
        VezLogManager.Debug("Attempt to access test qrv data");
        var question = new Download(QRVSetting.TestDataURL + Uri.EscapeDataString(build.BuildUID), Patience);
        yield return question;
        if (question.Error == null
            && QRVJsonData.Read(question.Text, VezGameServicesManager.GetLanguageCode()) is { } answer)
            QRVSetting.SetTestQRVData(answer);
        else
            VezLogManager.Debug("No valid test qrv data was found.");
    }

    /// <summary>
    /// Whether the game may go on. Where it may not, one dialog tells why, however often this is asked.
    /// </summary>
    public static bool CheckQRV()
    {
        var why = WhyNot();
        if (why == null)
            stateDialog.Withdraw();
        else
            stateDialog.Show(why);
        return why == null;
    }

    static ConfirmMessageDialog? WhyNot()
    {
        if (!QRVSetting.UseQRV)
            return null;
        if (isOutOfReach)
            return OutOfReach();
        return QRVSetting.QRVCode switch
        {
            QRVState.EnableGame => null,
            QRVState.MaintenanceGame => Maintenance(),
            QRVState.UpdataGame => Update(),
            _ => OutOfReach(),
        };
    }

    /// <summary>Asks whether the service is still open, for a player who comes back to the game.</summary>
    public static IEnumerator ResumeQRV()
    {
        if (!QRVSetting.UseQRV || IsAsking || VezSceneManager.CurrentScene is SplashScene { IsLoading: true })
            yield break; // whoever asks will tell
        yield return RunQRVProcess();
        CheckQRV();
    }

    // ---- Why nobody can play

    static ConfirmMessageDialog Maintenance()
    {
        var message = QRVSetting.QRVData!.MaintenanceMsg;
        var ok = LocalizeSetting.GetText(ConstString.SERVICE_BUTTON_OK);
        if (VezPathManager.Instance.GetNoticeUrl() == "")
            return new() { message = message, notDisappear = true, confirmText = ok, confirmAction = Quit };
        return new()
        {
            message = message, notDisappear = true,
            confirmText = LocalizeSetting.GetText(ConstString.SERVICE_BUTTON_NOTICE), confirmAction = GotoCafe,
            showCancelButton = true, cancelText = ok, cancelAction = Quit,
        };
    }

    static ConfirmMessageDialog Update() => new()
    {
        message = QRVSetting.QRVData!.MarketUpdateMsg, notDisappear = QRVSetting.VersionStatus == "0",
        confirmText = LocalizeSetting.GetText(ConstString.SERVICE_BUTTON_MARKET), confirmAction = GotoMarket,
    };

    static ConfirmMessageDialog OutOfReach() => new()
    {
        message = LocalizeSetting.GetText(ConstString.SERVICE_OUT_OF_REACH),
        confirmText = LocalizeSetting.GetText(ConstString.COMMON_BUTTON_RETRY),
        confirmAction = () => VezGameSystem.Instance.StartRoutine(Retry()),
        showCancelButton = true,
        cancelText = LocalizeSetting.GetText(ConstString.COMMON_BUTTON_QUIT),
        cancelAction = Quit,
    };

    /// <summary>Asks again, and begins anew at the title.</summary>
    static IEnumerator Retry()
    {
        Bus?.LockUI(true, true, true, false);
        yield return RunQRVProcess();
        Bus?.LockUI(false, true, true, false);
        VezGameSystem.Instance.RestartGame();
    }

    static void Quit() => World.Current.Quit();

    /// <summary>Opens the page on which the makers tell what is going on.</summary>
    public static void GotoCafe() => ThisDevice.OpenPage(VezPathManager.Instance.GetNoticeUrl());

    static void GotoMarket() => ThisDevice.OpenPage(QRVSetting.QRVData!.MarketURL);
}
