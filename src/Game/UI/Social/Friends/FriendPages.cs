using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>What stands beside one of the lists of friends. It asks the player; the popup then asks the server.</summary>
public abstract class BaseFriendPage : Component
{
    [Content] Text? m_txtFriendCount;

    /// <summary>The text that says how many of how many there are.</summary>
    [Content] uint m_countText;

    public virtual void SetAtivePage(bool isActive) => GameObject.SetActive(isActive);

    /// <summary>Whenever the list is drawn.</summary>
    public virtual void SetCount(int currentCount)
    {
        if (m_txtFriendCount)
            m_txtFriendCount.Value = Words(m_countText, currentCount, FriendRules.MostInList);
    }

    /// <summary>Asks before something is done to all of a list, or tells that it is empty.</summary>
    private protected static void AskForAll(int count, uint nobody, uint question, Action onYes)
    {
        if (count == 0)
            Tell(nobody);
        else
            Ask(onYes, question);
    }
}

/// <summary>Those who have asked the hero.</summary>
public sealed class AcceptFriendPage : BaseFriendPage
{
    const uint AcceptAll = 217001015, RefuseAll = 217001011;

    public void OnClickAcceptAll()
    {
        if (FriendTexts.MayAccept())
            AskForAll(MyHero.friendAcceptList.Count, FriendTexts.NobodyToAccept, AcceptAll, static () => Bus?.OnFriendAcceptAll());
    }

    public void OnClickRejectAll() =>
        AskForAll(MyHero.friendAcceptList.Count, FriendTexts.NobodyToRefuse, RefuseAll, static () => Bus?.OnFriendRejectionAll());
}

/// <summary>Those whom the hero has asked.</summary>
public sealed class RequestFriendPage : BaseFriendPage
{
    const uint TakeAllBack = 217001021;

    public void OnClickCancelAll() =>
        AskForAll(MyHero.friendRequestList.Count, FriendTexts.NothingToTakeBack, TakeAllBack, static () => Bus?.OnFriendCancelAll());
}

/// <summary>New faces, and the search for a name.</summary>
public sealed class RecommendFriendPage : BaseFriendPage
{
    const uint Advice = 217000029, ThatIsYou = 217001035, AskAll = 217001026;

    [Content] BannedWordFillter m_bannedFillter;
    [Content] Text m_txtAdvice;
    [Content] InputField m_inputBox;
    [Content] ExtendedButton m_btnSearch;

    public override void SetAtivePage(bool isActive)
    {
        base.SetAtivePage(isActive);
        m_txtAdvice.Value = Words(Advice, FriendRules.RequestsADay);
        SetInputReset();
    }

    public void SetInputReset()
    {
        m_inputBox.Value = "";
        CheckSearchBtn("");
    }

    public void CheckSearchBtn(string text) => m_btnSearch.interactable = text != "";

    public void OnEndInput()
    {
        if (IsEntered(m_inputBox))
            OnClickCheckInput();
    }

    public void OnClickCheckInput()
    {
        var name = m_inputBox.Value;
        SetInputReset();
        if (name == "")
            MessagePopupExtension.ConfirmDlg(FriendTexts.NoSuchHero);
        else if (IsOwn(name))
            Tell(ThatIsYou);
        else if (m_bannedFillter.Accepts(name))
            Web?.ReqFriendSearch(name);
    }

    static bool IsOwn(string name) => VezDataManager.User.heroData_list
        .Exists(hero => string.Equals(name, hero.Nickname, StringComparison.OrdinalIgnoreCase));

    public void OnClickRequestAll()
    {
        if (MyHero.friendRecommendList.Count == 0)
            Tell(Texts.NobodyNewAround);
        else if (FriendTexts.MayAsk())
            Ask(static () => Bus?.OnFriendRequestAll(), AskAll);
    }
}
