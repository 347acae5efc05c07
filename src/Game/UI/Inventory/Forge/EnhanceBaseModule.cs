using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>A work on one piece of equipment, inside <see cref="LobbyHeroInventorySub"/>.</summary>
public abstract class EnhanceBaseModule : MonoUIModule
{
    [Content] InvenScrollItem m_cTargetItem;
    [Content] Text m_txtItemName;
    [Content] protected ExtendedButton m_btnConfirm;

    public long GetItemIdx { get; private set; }

    /// <summary>The piece as it is now; none once it is gone.</summary>
    protected ItemData? Target => MyHero.GetItem(GetItemIdx);

    public void SetInfo(long lItemIDX)
    {
        GetItemIdx = lItemIDX;
        OnEnter();
        OnRefresh();
    }

    public sealed override void OnRefresh()
    {
        if (Target is not { } item)
            return;
        m_cTargetItem.SetInfo(item);
        CommonUtil.SetName(item.context.m_uNameStringTIDRef, m_txtItemName);
        Draw(item);
    }

    public override void ActivateModule(bool isActive) => GameObject.SetActive(isActive);

    protected abstract void Draw(ItemData item);
}
