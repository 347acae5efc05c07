using Ovrin2Protocol;
using OvrinProtocol;
using Rules.Tables;

namespace Game.Net;

/// <summary>Stamina and tickets, which come back with time.</summary>
partial class WebNet
{
    /// <summary>Asks for stamina or tickets that are due. Their clock stands still until the answer.</summary>
    public void ReqRefreshGoods(MoneyType eMoneyType)
    {
        Now.SetRemainStart(eMoneyType, false);
        SendAside(MsgID.MsgRefreshGoods, new RefreshGoodsRequest { MoneyType = (int)eMoneyType });
    }

    void ResRefreshGoods(RefreshGoodsResponse reply)
    {
        MyHero.Refill((MoneyType)reply.MoneyType, reply.GoodsCount, reply.GoodsRemainSec, reply.GoodsBuyCount);
        Bus?.OnRefreshMoney();
    }

    /// <summary>Minutes that the hero's player has been there today; the server counts two hours at most.</summary>
    public void ReqAccessTimeUpdate(int accesstime)
    {
        if (accesstime is >= 1 and <= 120)
            SendAside(MsgID.MsgAccessTimeUpdate, new AccessTimeUpdateRequest { AccessTimeMins = accesstime });
    }

    void ResAccessTimeUpdate(AccessTimeUpdateResponse reply) { }
}
