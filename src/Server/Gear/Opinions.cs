using OvrinCommon;
using OvrinProtocol;
using Server.Web;

namespace Server.Gear;

/// <summary>
/// Players say what a piece of gear is good for: one vote a hero and piece. The same vote again takes it back.
/// </summary>
[Family]
static class Opinions
{
    /// <summary>What a hero has said of gear, by the ids of the pieces.</summary>
    sealed class OwnVotes
    {
        public Dictionary<int, ITEM_ESTIMATION_TYPE> Given = [];
    }

    /// <summary>How often each thing has been said of each piece, by everybody together.</summary>
    sealed class VoteCounts
    {
        public Dictionary<int, Dictionary<ITEM_ESTIMATION_TYPE, int>> OfPiece = [];
    }

    public static ItemEstimationResponse Vote(Call call, ItemEstimationRequest request)
    {
        var id = request.ItemId;
        var vote = request.EstimationType;
        var given = call.State<OwnVotes>().Given;
        Call.Require(Tables.ItemEquip.Contains((uint)id), ErrorCode.WrongValue);
        Call.Require(vote is >= ITEM_ESTIMATION_TYPE.Zarn and <= ITEM_ESTIMATION_TYPE.Pvp, ErrorCode.WrongValue);
        var all = call.States.Of<VoteCounts>().OfPiece;
        all.TryAdd(id, []);
        if (given.Remove(id, out var earlier))
            all[id][earlier]--;
        if (earlier != vote)
        {
            given[id] = vote;
            all[id][vote] = all[id].GetValueOrDefault(vote) + 1;
        }
        return new()
        {
            EstimationInfo = CountsOf(call, id),
            MyEstimationInfo = new()
            {
                ItemId = id, EstimationInfo = given.GetValueOrDefault(id, ITEM_ESTIMATION_TYPE.NotEstimation),
            },
        };
    }

    public static GetItemEstimationInfoResponse Count(Call call, GetItemEstimationInfoRequest request) =>
        new() { EstimationInfo = CountsOf(call, request.ItemId) };

    /// <summary>The hero's own votes, by the grades of the pieces.</summary>
    public static GetMyItemEstimationInfoResponse Own(Call call, GetMyItemEstimationInfoRequest request)
    {
        var reply = new GetMyItemEstimationInfoResponse();
        var known = call.State<OwnVotes>().Given.Where(vote => Tables.ItemEquip.Contains((uint)vote.Key));
        foreach (var votes in known.GroupBy(vote => (int)Tables.ItemEquip.Collection[(uint)vote.Key].m_eGrade))
            reply.EstimationInfoDic[votes.Key] = new()
            {
                Grade = votes.Key,
                MyEstimationData =
                {
                    votes.Select(vote => new MyEstimation { ItemId = vote.Key, EstimationInfo = vote.Value }),
                },
            };
        return reply;
    }

    static ItemEstimationInfo CountsOf(Call call, int id)
    {
        var counts = call.States.Of<VoteCounts>().OfPiece.GetValueOrDefault(id, []);
        return new()
        {
            ItemId = id, Zarn = counts.GetValueOrDefault(ITEM_ESTIMATION_TYPE.Zarn),
            Raid = counts.GetValueOrDefault(ITEM_ESTIMATION_TYPE.Raid),
            DailyInvasion = counts.GetValueOrDefault(ITEM_ESTIMATION_TYPE.DailyInvasion),
            Pvp = counts.GetValueOrDefault(ITEM_ESTIMATION_TYPE.Pvp),
        };
    }
}
