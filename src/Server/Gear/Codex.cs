using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Gear;

/// <summary>Tells what stands in a hero's <see cref="CodexBook"/>, and rewards it.</summary>
[Family]
static class Codex
{
    static IEnumerable<(CodexType Kind, GradeType Grade)> Pages =>
        from kind in Enum.GetValues<CodexType>()
        from grade in Enum.GetValues<GradeType>()
        where kind != CodexType.NONE && grade is >= GradeType.GRADE_NORMAL and <= GradeType.GRADE_ANCIENT
        select (kind, grade);

    /// <summary>The lines are laid out as the client does it: it pairs them by their places.</summary>
    public static GetCodexListResponse List(Call call, GetCodexListRequest request)
    {
        var hero = Stats.Model(call);
        var had = call.State<CodexBook>().Had;
        var reply = new GetCodexListResponse();
        foreach (var (kind, grade) in Pages)
        {
            var track = hero.GetCollectionRewardDataSet(kind, grade);
            var page = new CodexListInfo
            {
                CodexType = (int)kind, Grade = (int)grade,
                CollectCount = track.CollectCount, RewardOrder = track.ComplateOrder,
            };
            foreach (var line in hero.GetCollectionDataList(kind, grade))
            {
                var ids = line.DataList.Select(entry => entry.ItemID).Where(had.Contains);
                page.CodexInfo.Add(new CodexLineInfo
                {
                    EShow = CODEX_LINE_SHOW.Show, CodexLineArray = { ids.Select(id => (int)id) },
                });
            }
            reply.CodexInfoList.Add(page);
        }
        return reply;
    }

    public static GetCodexRewardInfoResponse Tracks(Call call, GetCodexRewardInfoRequest request)
    {
        // These numbers have it, and so has the list that the client asks for next.
        call.State<CodexBook>().Untold.Clear();
        return new() { CodexRewardInfo = { call.Hero.Notify.CodexRewardInfoList } };
    }

    public static GetCodexRewardResponse Claim(Call call, GetCodexRewardRequest request)
    {
        var row = Tables.CodexReward.Collection.Values.FirstOrDefault(row => (int)row.m_eCodexType == request.CodexType
            && (int)row.m_eGradeType == request.Grade
            && row.m_iRewardOrder == request.Order);
        Call.Require(row != null, ErrorCode.DoNotHaveCodexData);
        var page = CodexBook.PageOf(call, row.m_eCodexType, row.m_eGradeType);
        Call.Require(request.Order > page.RewardOrder, Refusal.Silently);
        Call.Require(request.Order == page.RewardOrder + 1, ErrorCode.NotMatchedOrder);
        Call.Require(page.CollectCount >= row.m_iCollectValue, ErrorCode.NotEnoughCollectCount);
        page.RewardOrder = request.Order;
        var (type, id, amount) = CollectionRewardDataSet.RewardOf(row, (CharacterConstant)call.Hero.HeroId);
        Rewards.Grant(call, type, id, amount);
        return call.Tell(new GetCodexRewardResponse
        {
            CodexType = request.CodexType, Grade = request.Grade, Order = request.Order,
        });
    }
}
