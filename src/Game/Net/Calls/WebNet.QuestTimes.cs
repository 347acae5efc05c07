using OvrinProtocol;

namespace Game.Net;

partial class WebNet
{
    /// <summary>Asks how long the quests of the day, the week and the month still run.</summary>
    public void ReqQuestRemainSec() => SendAside(MsgID.MsgQuestRemainSec, new QuestRemainSecRequest());

    void ResQuestRemainSec(QuestRemainSecResponse reply)
    {
        MyHero.SetQuestRemainSec(reply);
        Bus?.OnResQuestRemainSec();
    }
}
