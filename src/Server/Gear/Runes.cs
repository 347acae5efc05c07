using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Gear;

/// <summary>Runes and their pages.</summary>
[Family]
static class Runes
{
    public static OpenRunePageResponse OpenPage(Call call, OpenRunePageRequest request)
    {
        var pages = call.Hero.RunepageList;
        Call.Require(Tables.ItemRunePage.Collection.TryGetValue((uint)request.RunePageId, out var row),
            ErrorCode.RunePageAlreadyReachedMax);
        Call.Require(pages.Values.All(page => page.RunePageId != request.RunePageId), ErrorCode.AlreadyOpenedPage);
        Call.Require(request.RunePageId == pages.Count + 1, ErrorCode.PageMustBeOpenOrdered);
        Call.Require(call.Hero.Level >= row.m_iOpenLevel, ErrorCode.InsufficientHeroLevel);
        var (money, price) = Forge.PriceOfPage(row);
        Call.Require(request.IsForceOpen == (money == MoneyType.CASH), ErrorCode.WrongValue);
        Wallet.Pay(call, money, price);
        return call.Tell(new OpenRunePageResponse
        {
            RunePage = Open(call, row),
            RemainMoney = new() { MoneyType = (int)money, Value = Wallet.Balance(call, money) },
        });
    }

    internal static RunePage Open(Call call, ItemRunePageInfo row)
    {
        var page = new RunePage
        {
            RunePageIdx = call.NextIndex(), RunePageId = (int)row.m_uID, RunePageSlotSeq = row.m_iSlotSequence,
        };
        call.Hero.RunepageList.Add(page.RunePageIdx, page);
        return page;
    }

    /// <summary>A rune that is in the slot already is lost. Taking one out in one piece costs gold.</summary>
    public static EquipRuneStoneResponse Set(Call call, EquipRuneStoneRequest request)
    {
        var runes = call.Hero.RunestoneList;
        var rune = runes.One(request.RuneStoneIdx);
        var page = call.Hero.RunepageList.One(request.RunePageIdx);
        var there = runes.Values.FirstOrDefault(set => set.Equipped
            && set.EquippedPageIdx == page.RunePageIdx
            && set.EquippedSlot == request.RuneSlot);
        if (request.IsEquip)
        {
            Call.Require(!rune.Equipped, ErrorCode.AlreadyEquipped);
            Call.Require(Forge.ColorOfSlot((uint)page.RunePageId, request.RuneSlot) == rune.Row().m_eEquipSlot,
                ErrorCode.NotMatchedEquipType);
            Call.Require(there is not { Lockflag: true }, ErrorCode.LockedItem);
            runes.Remove(there?.RuneIdx ?? 0);
            rune.Equipped = true;
            rune.EquippedPageIdx = page.RunePageIdx;
            rune.EquippedSlot = request.RuneSlot;
        }
        else
        {
            Call.Require(there?.RuneIdx == rune.RuneIdx, ErrorCode.NotEquippedRune);
            Wallet.Pay(call, MoneyType.GOLD, rune.Row().m_iRemoveGold);
            rune.Equipped = false;
            rune.EquippedPageIdx = 0;
            rune.EquippedSlot = 0;
        }
        return call.Tell(new EquipRuneStoneResponse { RuneStone = rune, Gold = call.Hero.Gold });
    }

    public static LockRuneResponse Lock(Call call, LockRuneRequest request)
    {
        var runes = call.Hero.RunestoneList.Several(request.RuneIdxList);
        runes.ForEach(rune => rune.Lockflag = request.LockType);
        return new() { RuneList = { runes } };
    }

    public static SellRuneStoneResponse Sell(Call call, SellRuneStoneRequest request)
    {
        var rows = call.Hero.RunestoneList.Spend(request.SellRuneList, Bags.MostAtOnce).Select(Rows.Row);
        Owned.Sell(call, rows.Select(row => (row.m_iisSellBool, (long)row.m_iSellGold)), AchieveType.RUNE_SELL);
        return call.Tell(new SellRuneStoneResponse { Gold = call.Hero.Gold });
    }

    /// <summary>
    /// Melts some runes into one. The last of them says what that costs, and the colour of the new one.
    /// </summary>
    public static ComposeRuneStoneResponse Compose(Call call, ComposeRuneStoneRequest request)
    {
        Call.Require(request.RuneList.Count == Forge.RunesToCompose, ErrorCode.RunePocessCountNotMatched);
        var rows = call.Hero.RunestoneList.Spend(request.RuneList, Forge.RunesToCompose).ConvertAll(Rows.Row);
        var last = rows[^1];
        Call.Require(rows.All(row => row.m_iisComposeBool != 1 && Forge.AreAlike(row, last)),
            ErrorCode.ItemCanNotBeProcess);
        Wallet.Pay(call, MoneyType.GOLD, last.m_iComposeGold);
        var made = Bag.Put(call, Draw(call, last.m_uComposeItemRuneProcessTIDRef));
        Progress.Count(call, AchieveType.RUNE_COMPOSE);
        return call.Tell(new ComposeRuneStoneResponse { ResultRune = made, Gold = call.Hero.Gold });
    }

    /// <summary>
    /// It keeps its index, its slot, its kind and its options, and gets those that the next grade has more.
    /// </summary>
    public static PromotionRuneStoneResponse Promote(Call call, PromotionRuneStoneRequest request)
    {
        var rune = call.Hero.RunestoneList.One(request.TargetRune);
        var row = rune.Row();
        Call.Require(row.m_iisPromotionBool != 1, ErrorCode.ItemCanNotBeProcess);
        Call.Require(request.MaterialRuneList.Count == row.m_iPromotionRuneNum, ErrorCode.RunePocessCountNotMatched);
        var used = call.Hero.RunestoneList.Spend(request.MaterialRuneList, row.m_iPromotionRuneNum, rune.RuneIdx)
            .Select(Rows.Row);
        Call.Require(used.All(other => Forge.AreAlike(other, row) && other.m_eEquipSlot == row.m_eEquipSlot),
            ErrorCode.NotMatchedRunePromotionCondition);
        Wallet.Pay(call, MoneyType.GOLD, row.m_iPromotionGold);
        var risen = Draw(call, row.m_uPromotionItemRuneProcessTIDRef,
            other => MainOption(Tables.ItemRune.Collection[other.Id]) == MainOption(row) ? 1 : 0);
        rune.RuneId = risen.RuneId;
        rune.Grade = risen.Grade;
        rune.Value = risen.Value;
        var next = rune.Row();
        rune.Options.AddRange(Things.Options(call, next.m_uRandomItemOptionTIDRef,
            next.m_iRandomOptionNum - rune.Options.Count, rune.Options));
        Progress.Count(call, AchieveType.RUNE_PROMOTION);
        return call.Tell(new PromotionRuneStoneResponse { ResultRune = rune, Gold = call.Hero.Gold });
    }

    static OptionType MainOption(ItemRuneInfo row) => Tables.ItemOption.Collection[row.m_uItemOptionTIDRef].m_eOption;

    static RuneStone Draw(Call call, uint group, Func<Reward, double>? favour = null) =>
        Rewards.Draw(call, group, favour) is { Type: RewardType.ITEMRUNE } drawn
            ? Things.Rune(call, drawn.Id)
            : throw new Refusal(ErrorCode.ItemCanNotBeProcess);
}
