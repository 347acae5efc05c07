using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Server.Deeds;
using Server.Web;
using Material = OvrinCommon.Material;

namespace Server.Gear;

/// <summary>Selling what stands in stacks, and opening boxes.</summary>
[Family]
static class StorageBox
{
    public static SellStorageItemResponse Sell(Call call, SellStorageItemRequest request)
    {
        var stack = call.Hero.Material.One(request.MaterialIdx);
        Owned.Sell(call, [Take(stack, request.Count)]);
        return call.Tell(new SellStorageItemResponse { Gold = call.Hero.Gold, Material = stack });
    }

    public static SellStorageItemListResponse SellWhole(Call call, SellStorageItemListRequest request)
    {
        var stacks = call.Hero.Material.Several(request.MaterialIdx, Bags.MostStacksAtOnce);
        Owned.Sell(call, stacks.Select(stack => Take(stack, stack.MaterialEa)));
        return call.Tell(new SellStorageItemListResponse { Gold = call.Hero.Gold });
    }

    public static UseStorageItemResponse Open(Call call, UseStorageItemRequest request)
    {
        var id = (uint)call.Hero.Material.One(request.MaterialIdx).MaterialId;
        Call.Require(Tables.RandomBoxMaterial.Collection.TryGetValue(id, out var box), ErrorCode.WrongMaterial);
        Call.Require(request.Count >= 1 && request.Count <= box.m_iOpenMax, ErrorCode.WrongValue);
        var reply = new UseStorageItemResponse { UseMaterial = Bag.Use(call, id, request.Count) };
        for (var i = 0; i < request.Count; i++)
        {
            var drawn = Rewards.Draw(call, box.m_uRandomRewardTGIDRef);
            reply.RewardData.Add(new RewardDatas { Datas = { Rewards.Grant(call, drawn) } });
        }
        return call.Tell(reply);
    }

    /// <summary>Takes what is sold off its stack. Missions don't count that as used.</summary>
    static (int Forbidden, long Gold) Take(Material stack, int count)
    {
        Call.Require(count >= 1 && count <= stack.MaterialEa, ErrorCode.NotEnoughMaterial);
        stack.MaterialEa -= count;
        return (stack.Row().m_bisSell ? 0 : 1, (long)stack.Row().m_iSellGold * count);
    }
}
