using Ovrin2Protocol;
using OvrinProtocol;

namespace Game.Net;

partial class WebNet
{
    public void ReqTutorialClear(uint uiTutorialID, int iGroupID, bool bSkip) => SendRequest(MsgID.MsgTutorialClear,
        new TutorialClearRequest { TutorialGroup = iGroupID, TutorialId = (int)uiTutorialID, SkipOn = bSkip });

    /// <summary>The server fills up what a step needs.</summary>
    public void ReqTutorialCheckMaterial(uint uiTutorialID) => SendRequest(MsgID.MsgTutorialCheckMaterial,
        new TutorialCheckMaterialRequest { TutorialTemplateId = (int)uiTutorialID });
}
