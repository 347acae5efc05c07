using Game.UI.Framework;
using OvrinProtocol;

namespace Game.UI.Lobby;

/// <summary>
/// A screen of things to claim. It shows the model, and is drawn anew once after a frame in which anything has changed.
/// </summary>
public abstract class ClaimPopup : UIPopup
{
    bool isChanged;

    /// <summary>The text for the title bar; 0 for what only lies over a screen.</summary>
    protected abstract uint Title { get; }

    protected sealed override void OnShowPopup(object? obj)
    {
        if (Title != 0)
            ShowTitle(Title);
        GameObject.SetActive(true); // lists have to know their sizes
        OnOpen(obj);
        isChanged = false;
        if (m_bEnabled)
            Draw();
    }

    protected override void OnLateFrame()
    {
        if (!isChanged)
            return;
        isChanged = false;
        Draw();
    }

    /// <summary>It is about to be drawn.</summary>
    protected virtual void OnOpen(object? argument) { }

    protected abstract void Draw();

    /// <summary>Has the screen drawn anew at the end of this frame.</summary>
    protected void Redraw() => isChanged = true;

    public override void OnClickHidePopupUI()
    {
        base.OnClickHidePopupUI();
        Screens.GetPopupTitleInfoUI()?.OnRefreshUITitle();
    }

    protected override void OnReplaceText() => Redraw();

    public override void OnRequestFailed(MsgID id, ErrorCode code) => Redraw();

    /// <summary>Something has come nearer, in a shop that lay over this screen perhaps.</summary>
    public override void OnRefreshLobbyDailyMission() => Redraw();

    /// <summary>A day may have turned.</summary>
    public override void OnResQuestRemainSec() => Redraw();
}
