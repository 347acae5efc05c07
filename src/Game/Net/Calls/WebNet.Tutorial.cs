using Game.App;
using Game.UI.Account;
using Ovrin2Protocol;
using OvrinProtocol;
using Rules.Model;

namespace Game.Net;

partial class WebNet
{
    const int LastGroup = 7;

    bool lacksTutorialGroups;

    public void ReqTutorialClear(uint uiTutorialID, int iGroupID, bool bSkip) => SendRequest(MsgID.MsgTutorialClear,
        new TutorialClearRequest { TutorialGroup = iGroupID, TutorialId = (int)uiTutorialID, SkipOn = bSkip });

    void ResTutorialClear(TutorialClearResponse reply)
    {
        if (reply.Userupdateinfos != null)
        {
            VezDataManager.User.ApplyUserUpdate(reply.Userupdateinfos);
            VezTutorialManager.SetRewardReserveMessage((uint)reply.TutorialId);
            Bus?.OnRefreshMoney();
        }
        if (reply.ClearTutorialGroup == LastGroup)
            VezGameServicesManager.Instance.SetAdjustEvent(AdjustEventType.TUTORIAL_END);
    }

    /// <summary>Asks what the player has learned so far. It decides where the login leads.</summary>
    public void ReqTutorialClearList(string szPlatformID)
    {
        lacksTutorialGroups = true;
        SendRequest(MsgID.MsgTutorialClearList, new TutorialClearListRequest { Platformid = szPlatformID });
    }

    void ResTutorialClearList(TutorialClearListResponse reply) => TakeTutorialGroups(reply.ClearGroupList);

    void TakeTutorialGroups(IEnumerable<int> groups)
    {
        lacksTutorialGroups = false;
        Tutorials.ReSetCompleteTutorial();
        foreach (var group in groups)
            Tutorials.SetCompleteTutorialGroupFromServer(group);
    }

    /// <summary>Has the server fill up what a step needs.</summary>
    public void ReqTutorialCheckMaterial(uint uiTutorialID) => SendRequest(MsgID.MsgTutorialCheckMaterial,
        new TutorialCheckMaterialRequest { TutorialTemplateId = (int)uiTutorialID });

    void ResTutorialCheckMaterial(TutorialCheckMaterialResponse reply) => MyHero.UpdateMaterials(reply.MaterialList);
}
