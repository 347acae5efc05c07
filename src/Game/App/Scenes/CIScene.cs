using System.Collections;
using System.Numerics;
using Engine.Core;
using Engine.Input;
using Game.UI.Account;
using Rules.Model;

namespace Game.App;

/// <summary>
/// The first scene: it asks the device for what the game needs, then shows the maker's logo, which stands in the scene.
/// Any key or touch passes by it.
/// </summary>
public sealed class CIScene : BaseScene
{
    const string Storage = "android.permission.READ_EXTERNAL_STORAGE", Logo = "Logo";
    const float LogoSeconds = 2.6f;

    /// <summary>The device has been asked. Whatever the player answers, the game goes on.</summary>
    public bool IsPermissionCheck { get; private set; }

    public override SceneType GetSceneType() => SceneType.CI;

    public override void InitScene() => StartRoutine(CISceneProcess());

    IEnumerator CISceneProcess()
    {
        if (!VezAndroidManager.Instance.CheckPermissionState(Storage))
        {
            ShowPermissionPopup();
            yield return Wait.Until(() => IsPermissionCheck);
        }
        VezGameSystem.CountFirstTime(AdjustEventType.FIRST_OPEN);
        VezGameSystem.CountFirstTime(AdjustEventType.TAVOLENMOK_LOGO);
        Screens.GetCanvas()?.Transform.FindDescendant(Logo)?.GameObject.SetActive(true);
        var end = Time.RealNow + LogoSeconds;
        while (Time.RealNow < end && !Keys.AnyWentDown)
            yield return Wait.Frame;
        VezSceneManager.Instance.LoadScene(SceneType.SplashScene, 0);
    }

    /// <summary>Asks for the storage. Players in Korea are told beforehand what it is for.</summary>
    void ShowPermissionPopup()
    {
        var isInKorea = VezAndroidManager.GetISOCode().Contains("KR");
        var made = isInKorea
            ? Screens.CreateUI(PermissionPopupUI.Template, default, Vector3.One, Screens.GetMessagePanel())
            : null;
        if (made?.Get<PermissionPopupUI>() is not { } popup)
        {
            Ask();
            return;
        }
        popup.SetMessage(
            LocalizeSetting.GetText(ConstString.PERMISSION_READ_EXTERNAL_STORAGE_TITLE),
            LocalizeSetting.GetText(ConstString.PERMISSION_READ_EXTERNAL_STORAGE_CONTENT),
            LocalizeSetting.GetText(ConstString.COMMON_BUTTON_CONFIRM),
            () =>
            {
                popup.GameObject.SetActive(false);
                Ask();
            });
    }

    void Ask()
    {
        VezAndroidManager.Instance.CheckPermission(Storage);
        IsPermissionCheck = true;
    }
}
