using System.Collections;
using Engine.Assets;
using Engine.Core;
using Engine.Device;
using Game.Model;
using Game.UI.Account;
using Game.UI.Framework;

namespace Game.App;

/// <summary>
/// Asks, before anything else, whether the service is open and where its servers are: at the start, before a login, and when
/// the player comes back to the game.
/// </summary>
public static class QRVUtility
{
    const int Tries = 3;
    const float SecondsBetweenTries = 0.3f;

    static QRVSetting? m_QRVSetting;
    static bool isOutOfReach;

    public static QRVSetting QRVSetting => m_QRVSetting ??= QRVSetting.Load();

    /// <summary>A question is out.</summary>
    public static bool IsAsking { get; private set; }

    /// <summary>A routine that ends when there is an answer, or none after several tries.</summary>
    public static IEnumerator RunQRVProcess()
    {
        if (!QRVSetting.UseQRV)
            yield break;
        IsAsking = true;
        var patience = LocalizeSetting.CurrentLanguage == SystemLanguage.Korean ? 5 : 15;
        var version = typeof(QRVUtility).Assembly.GetName().Version!.ToString(2);
        QRVJsonData? answer = null;
        for (var i = 0; i < Tries && answer == null; i++)
        {
            if (i > 0)
                yield return Wait.RealSeconds(SecondsBetweenTries);
            var question = new Download(QRVSetting.QRV_URL.Replace("{VERSION}", version), patience);
            yield return question;
            if (question.Error == null)
                answer = QRVJsonData.Read(question.Text, VezGameServicesManager.GetLanguageCode());
            else
                VezLogManager.Error("RunQRVProcess Error= {0}", question.Error);
        }
        isOutOfReach = answer == null;
        if (answer != null)
            QRVSetting.SetQRVData(answer);
        IsAsking = false;
    }

    /// <summary>Whether the game may go on. Where it may not, a dialog tells why.</summary>
    public static bool CheckQRV()
    {
        if (!QRVSetting.UseQRV)
            return true;
        switch (isOutOfReach ? QRVState.ExceptionGame : QRVSetting.QRVCode)
        {
            case QRVState.EnableGame:
                return true;
            case QRVState.MaintenanceGame:
                MessagePopupExtension.ConfirmDlg(QRVSetting.QRVData!.MaintenanceMsg, "Notice", "OK", true, true, () => ThisDevice.OpenPage(VezPathManager.Instance.GetFaceBookHomeUrl()), Quit);
                break;
            case QRVState.UpdataGame:
                MessagePopupExtension.ConfirmDlg(QRVSetting.QRVData!.MarketUpdateMsg, "Go to Market", "", false,
                    QRVSetting.VersionStatus == "0", GotoMarket, null);
                break;
            case QRVState.ExceptionGame:
                MessagePopupExtension.ConfirmDlg(LocalizeSetting.GetText(ConstString.SERVICE_OUT_OF_REACH),
                    LocalizeSetting.GetText(ConstString.COMMON_BUTTON_RETRY), LocalizeSetting.GetText(ConstString.COMMON_BUTTON_QUIT), true,
                    () => VezGameSystem.Instance.StartRoutine(Retry()), Quit);
                break;
        }
        return false;
    }

    /// <summary>The player is back: is the service still open?</summary>
    public static IEnumerator ResumeQRV()
    {
        if (VezSceneManager.CurrentScene is SplashScene { IsLoading: true })
            yield break; // it asks itself
        yield return RunQRVProcess();
        CheckQRV();
    }

    /// <summary>Asks again, and begins anew at the title.</summary>
    static IEnumerator Retry()
    {
        VezProxyManager.GetGameProxy()?.LockUI(true, true, true, false);
        yield return RunQRVProcess();
        VezProxyManager.GetGameProxy()?.LockUI(false, true, true, false);
        VezSceneManager.Instance.LoadScene(SceneType.SplashScene, 0);
    }

    static void Quit() => World.Current.Quit();

    static void GotoMarket() => ThisDevice.OpenPage(QRVSetting.QRVData!.MarketURL);
}
