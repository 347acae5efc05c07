using System.Collections;
using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>The title screen: how far the start is, then the way in.</summary>
public sealed class SplashUI : UIEventMessageHandler
{
    const uint TouchToStart = 201010001;

    public GameObject m_LoadingPanel;
    public Image m_progressBar;
    public Text m_textPercentage;
    public Text m_textLoadingMessage;
    public Text m_textContinue;

    protected override void OnStart()
    {
        m_textContinue.GameObject.SetActive(false);
        StartRoutine(ShowProgress());
    }

    IEnumerator ShowProgress()
    {
        yield return Wait.Until(() => VezSceneManager.CurrentScene is SplashScene);
        var scene = (SplashScene)VezSceneManager.CurrentScene!;
        scene.PlayBgm();
        while (scene.IsLoading)
        {
            m_progressBar.FillAmount = scene.LoadingProgress;
            m_textPercentage.Value = $"{scene.LoadingProgress * 100:N0} %";
            m_textLoadingMessage.Value = scene.LoadingMessage;
            yield return Wait.Frame;
        }
    }

    public override void OnAssetBundlePreloadComplate() => StartRoutine(ShowTitle());

    IEnumerator ShowTitle()
    {
        m_LoadingPanel.SetActive(false);
        m_textContinue.Value = TemplateExtension.GetText(TouchToStart);
        m_textContinue.GameObject.SetActive(true);
        while (!Keys.AnyWentDown || Keys.WentDown(Key.Escape))
            yield return Wait.Frame;
        VezSoundManager.Instance.PlayUISound("button_start");
    }
}
