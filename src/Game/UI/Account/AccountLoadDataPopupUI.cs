using Game.App;
using Game.Model;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>A new way to sign in leads to an account with a hero already: which of the two goes on?</summary>
public sealed class AccountLoadDataPopupUI : UIPopup
{
    public readonly AccountInfo m_cLoadAccount = new(), m_cCurrentAccount = new();
    public ExtendedButton m_btnConfirm;

    /// <summary>The account that is played now goes on.</summary>
    bool bAccountData;

    public override PopupUIType GetPopupUIType() => PopupUIType.AccountLoadData;

    /// <param name="obj">The <see cref="LinkAccountData"/> of the other account.</param>
    protected override void OnShowPopup(object? obj)
    {
        var (other, hero) = ((LinkAccountData)obj!, VezDataManager.Hero);
        m_cLoadAccount.SetText(other.level, other.nickname, other.gold, other.cash, false);
        m_cCurrentAccount.SetText(hero.level, hero.Nickname, hero.gold, VezDataManager.User.cash_point, true);
        bAccountData = true;
    }

    protected override void ConnectEventListener()
    {
        m_cCurrentAccount.m_btnSelect.AddListener(OnClickCurrentAccountSelect);
        m_cLoadAccount.m_btnSelect.AddListener(OnClickLoadAccountSelect);
        m_btnConfirm.AddListener(SendSelectData);
    }

    void OnClickCurrentAccountSelect() => Select(true);

    void OnClickLoadAccountSelect() => Select(false);

    void Select(bool isCurrent)
    {
        bAccountData = isCurrent;
        m_cCurrentAccount.Toggle(isCurrent);
        m_cLoadAccount.Toggle(!isCurrent);
    }

    void SendSelectData() => Answer(bAccountData);

    /// <summary>Whoever turns away keeps what he has.</summary>
    public override void OnInputEscape() => Answer(true);

    void Answer(bool isCurrent)
    {
        OnClickHidePopupUI();
        VezProxyManager.GetGameProxy()?.OnSeletAccountData(isCurrent);
    }
}
