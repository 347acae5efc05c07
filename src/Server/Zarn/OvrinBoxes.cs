using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Server.Deeds;
using Server.Web;
using OvrinBox = OvrinCommon.OvrinBox;

namespace Server.Zarn;

/// <summary>The boxes that are found in Zarn.</summary>
[Family]
static class OvrinBoxes
{
    public static OpenOvrinBoxResponse Open(Call call, OpenOvrinBoxRequest request)
    {
        var row = Tables.OvrinBox.Collection.GetValueOrDefault((uint)request.OvrinBoxID);
        var count = request.OpenCount;
        Call.Require(row != null && count is > 0 and <= ZarnRules.MostBoxesAtOnce, ErrorCode.WrongValue);
        Call.Require(CountOf(call, request.OvrinBoxID) >= count, ErrorCode.ShortageOvrinBox);
        var scrolls = Bag.Use(call, row.m_uCommonMateriallTIDRef, count * row.m_iNeedValue);
        var inside = Enumerable.Range(0, count).Select(_ => Rewards.Draw(call, row.m_uRandomRewardTGIDRef)).ToList();
        Call.Require(Rewards.Fit(call, inside), ErrorCode.InventoryFull);
        return call.Tell(new OpenOvrinBoxResponse
        {
            RewardList = { inside.Select(reward => new RewardDatas { Datas = { Rewards.Grant(call, reward) } }) },
            Ovrinbox = Add(call, row.m_uID, -count), UnsealScrollMaterial = scrolls,
        });
    }

    /// <returns>All that the hero has of them now.</returns>
    internal static OvrinBox Add(Call call, uint id, int count) => call.Hero.MapOvrinBoxInventory[(int)id] = new()
    {
        OvrinBoxID = (int)id, OvrinBoxCount = Progress.Sum(CountOf(call, (int)id), count),
    };

    static int CountOf(Call call, int id) =>
        call.Hero.MapOvrinBoxInventory.GetValueOrDefault(id)?.OvrinBoxCount ?? 0;
}
