using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>Says for a moment that Erenos has come.</summary>
public sealed class WorldBossNoticePopupUI : UIPopup
{
    const uint ByDay = 257020020, ByNight = 257020021;
    const float Seconds = 3;

    [Content] Image m_imgWorldBossIcon;
    [Content] Text m_txtDesc;

    float elapsedTime;

    public override PopupUIType GetPopupUIType() => PopupUIType.WorldBossNotice;

    protected override void OnShowPopup(object? obj)
    {
        var boss = VezDataManager.worldBossData;
        elapsedTime = 0;
        if (boss.dicCurrentTimeBossInfo.GetValueOrDefault(WorldBossLevel.NORMAL) is { } row)
            m_imgWorldBossIcon.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>(row.m_szBossImage);
        m_txtDesc.SetText(boss.bossType == WorldBossType.ERENOS_LIGHT ? ByDay : ByNight);
    }

    protected override void OnFrame()
    {
        if (m_bEnabled && (elapsedTime += Time.UnscaledDelta) >= Seconds)
            OnClickHidePopupUI();
    }
}
