namespace Game.UI.Framework;

/// <summary>Keeps fingers off while an effect plays. Forgotten, it goes by itself.</summary>
public sealed class TouchBlock : UIPopup
{
    const float Longest = 10;

    float m_fTime;

    /// <summary>Whether one is shown. Then the back key does nothing.</summary>
    public static bool isActive { get; private set; }

    public override PopupUIType GetPopupUIType() => PopupUIType.TouchBlock;

    protected override void OnShowPopup(object? obj)
    {
        m_fTime = 0;
        isActive = true;
    }

    protected override void OnHidePopup()
    {
        m_fTime = 0;
        isActive = false;
    }

    protected override void OnDestroy() => isActive = false;

    protected override void OnFrame()
    {
        m_fTime += Time.Delta;
        if (m_fTime >= Longest)
            OnClickHidePopupUI();
    }
}
