using Engine.Core;
using Game.App;
using Game.Model;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>
/// The platform that the player wants to link has an account of its own: only one of the two goes on. Which one, the
/// account tab of the options hears by <see cref="EventMessage.OnSeletAccountData"/>.
/// </summary>
public sealed class AccountLoadDataPopupUI : UIPopup
{
    [Content] AccountInfo m_cLoadAccount, m_cCurrentAccount;

    /// <summary>The account that is played now goes on.</summary>
    bool bAccountData;

    public override PopupUIType GetPopupUIType() => PopupUIType.AccountLoadData;

    public static void Open(LinkAccountData other) => Bus?.ShowHighPopupUI(PopupUIType.AccountLoadData, other);

    protected override void OnShowPopup(object? obj)
    {
        var other = (LinkAccountData)obj!;
        var hero = MyHero;
        m_cLoadAccount.SetText(other.level, other.nickname, other.gold, other.cash, false);
        m_cCurrentAccount.SetText(hero.level, hero.Nickname, hero.gold, VezDataManager.User.cash_point, true);
        bAccountData = true;
    }

    protected override void ConnectEventListener()
    {
        m_cLoadAccount.SelectButton.AddListener(OnClickLoadAccountSelect);
        m_cCurrentAccount.SelectButton.AddListener(OnClickCurrentAccountSelect);
    }

    protected override void DisConnectEventListener()
    {
        m_cLoadAccount.SelectButton.RemoveAllListener();
        m_cCurrentAccount.SelectButton.RemoveAllListener();
    }

    public void OnClickCurrentAccountSelect() => Select(true);

    public void OnClickLoadAccountSelect() => Select(false);

    void Select(bool isCurrent)
    {
        bAccountData = isCurrent;
        m_cCurrentAccount.Toggle(isCurrent);
        m_cLoadAccount.Toggle(!isCurrent);
    }

    public void SendSelectData() => Close(bAccountData);

    /// <summary>Whoever goes back keeps what he plays.</summary>
    public override void OnInputEscape() => Close(true);

    void Close(bool isCurrent)
    {
        OnClickHidePopupUI();
        Bus?.OnSeletAccountData(isCurrent);
    }
}
