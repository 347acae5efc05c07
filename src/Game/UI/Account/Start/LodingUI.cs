using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>A picture with a hint, and how far the next scene is.</summary>
public sealed class LodingUI : UIEventMessageHandler
{
    const uint FirstHint = 296000000;

    public Image m_imgLoading;
    public Image m_progressBar;
    public Text m_txtProgressValue;
    public GameObject m_goTextBox;
    public Text m_txtTooltip;

    /// <summary>How many pictures with hints there are.</summary>
    public int m_loadingValueMax = 4;

    protected override void OnStart()
    {
        var n = Random.Shared.Next(m_loadingValueMax) + 1;
        m_txtTooltip.Value = TemplateExtension.GetText(FirstHint + (uint)n);
        var picture = $"UI/Loading/Loading_{n}";
        var sprite = VezAssetBundleManager.ResourcesLoad<Sprite>($"{picture}_{LocalizeSetting.CurrentLanguage}") ??
            VezAssetBundleManager.ResourcesLoad<Sprite>(picture);
        if (sprite)
            m_imgLoading.Sprite = sprite;
        m_goTextBox.SetActive(sprite && m_txtTooltip.Value != "");
        OnShowLoadingProgress(0);
    }

    /// <summary>The picture covers the screen, whatever its shape.</summary>
    protected override void OnLateFrame()
    {
        var room = ((RectTransform)Transform).Size;
        var picture = m_imgLoading.Rect;
        picture.Size *= Math.Max(room.X / picture.Size.X, room.Y / picture.Size.Y);
    }

    public override void OnShowLoadingProgress(float fPer)
    {
        m_progressBar.FillAmount = fPer;
        m_txtProgressValue.Value = $"{(int)(fPer * 100)}%";
    }

    public override void OnHideLoadingProgress() => OnShowLoadingProgress(1);
}
