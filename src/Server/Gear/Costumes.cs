using Ovrin2Protocol;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;
using Costume = OvrinCommon.Costume;

namespace Server.Gear;

/// <summary>
/// Costumes, by the rules of <see cref="Tailor"/>. What goes into an attempt is lost when it fails, too.
/// </summary>
[Family]
static class Costumes
{
    /// <summary>The one that has to make room comes first: clients dress the hero in this order.</summary>
    public static EquipCostumeResponse Wear(Call call, EquipCostumeRequest request)
    {
        var hero = call.Hero;
        var reply = new EquipCostumeResponse();
        foreach (var costume in hero.CostumeList.Several(request.CostumeList))
        {
            Call.Require(costume.Row().m_eCharacter.Suits(call), ErrorCode.CharacterTypeWrong);
            var worn = hero.CostumeList.Values.FirstOrDefault(other => other.Equipped
                && other.CostumeIdx != costume.CostumeIdx
                && other.Row().m_eEquipSlot == costume.Row().m_eEquipSlot);
            if (request.Equipped && worn != null)
                Set(worn, false);
            Set(costume, request.Equipped);
        }
        return reply;

        void Set(Costume costume, bool isWorn)
        {
            costume.Equipped = isWorn;
            hero.EquippedCostumeList.Remove(costume.CostumeIdx);
            if (isWorn)
                hero.EquippedCostumeList.Add(costume.CostumeIdx);
            reply.EquipCostume.Add(costume);
        }
    }

    public static LockCostumeResponse Lock(Call call, LockCostumeRequest request)
    {
        var costumes = call.Hero.CostumeList.Several(request.CostumeIdxList);
        costumes.ForEach(costume => costume.Lockflag = request.LockType);
        return new() { CostumeList = { costumes } };
    }

    public static SellCostumeResponse Sell(Call call, SellCostumeRequest request)
    {
        var rows = call.Hero.CostumeList.Spend(request.CostumeList, Bags.MostAtOnce).Select(Rows.Row);
        Owned.Sell(call, rows.Select(row => (row.m_iisSellBool, (long)row.m_iSellGold)));
        return call.Tell(new SellCostumeResponse { Gold = call.Hero.Gold });
    }

    public static PromoteCostumeResponse Promote(Call call, PromoteCostumeRequest request)
    {
        var costume = WithOneAlike(call, request.MainCostumeIdx, request.MaterialCostumeIdx);
        var row = costume.Row();
        Call.Require(row.m_iisPromotionBool != 1 && Tailor.Promoted(row) != null, ErrorCode.AlreadyMaximumGrade);
        Wallet.Pay(call, MoneyType.GOLD, row.m_iPromotionGold);
        var isSuccess = call.Random.Next(Odds.Certain) < row.m_iPromotionChance;
        if (isSuccess && Tailor.Promoted(row) is { } next)
        {
            costume.CostumeId = (int)next.m_uID;
            costume.Grade = (int)next.m_eGrade;
            foreach (var option in costume.Option)
            {
                var before = Tables.ItemCostumeOption.Collection[(uint)option.OptionId];
                option.OptionId = (int)Tailor.Promoted(before, next).m_uID;
            }
            SetAwake(costume, costume.Awake);
            CodexBook.Enter(call, costume);
        }
        return call.Tell(new PromoteCostumeResponse
        {
            IsSuccess = isSuccess, Gold = call.Hero.Gold, CostumeInfo = costume,
        });
    }

    public static AwakeCostumeResponse Awaken(Call call, AwakeCostumeRequest request)
    {
        var costume = WithOneAlike(call, request.MainCostumeIdx, request.MaterialCostumeIdx);
        Call.Require(costume.Row() is { m_iisAwakeBool: not 1, m_eGrade: GradeType.GRADE_ANCIENT },
            ErrorCode.NotMatchGrade);
        var step = Tailor.Awakening(costume.Awake + 1) ?? throw new Refusal(ErrorCode.MaxLevel);
        Wallet.Pay(call, MoneyType.GOLD, step.m_iAwakeGold);
        var isSuccess = call.Random.NextSingle() < step.m_fAwakeChance;
        if (isSuccess)
            SetAwake(costume, costume.Awake + 1);
        return call.Tell(new AwakeCostumeResponse
        {
            IsSuccess = isSuccess, Gold = call.Hero.Gold, CostumeInfo = costume,
        });
    }

    /// <summary>
    /// Moves an awakening to another costume. What the request calls the material gives it, and stays.
    /// </summary>
    public static AwakeShiftCostumeResponse Shift(Call call, AwakeShiftCostumeRequest request)
    {
        var taker = call.Hero.CostumeList.One(request.MainCostumeIdx);
        var giver = call.Hero.CostumeList.One(request.MaterialCostumeIdx);
        Call.Require(taker.Awake < giver.Awake, Refusal.Silently);
        Call.Require(Tailor.AreAlike(taker.Row(), giver.Row()) && giver.Row().m_iisAwakeTransferBool != 1,
            ErrorCode.NotMatchGrade);
        Call.Require(!taker.Lockflag, ErrorCode.LockedCostume);
        var tickets = Bag.Use(call, Tailor.ShiftTicket, 1);
        SetAwake(taker, giver.Awake);
        SetAwake(giver, 0);
        return new() { ChangeCostumeList = { taker, giver }, UseMaterial = tickets };
    }

    public static CustomizeCostumeResponse Customize(Call call, CustomizeCostumeRequest request)
    {
        var costume = call.Hero.CostumeList.One(request.TargetCostumeIdx);
        var row = costume.Row();
        var model = call.Hero.CostumeList.Spend([request.MaterialCostumeIdx], 1, costume.CostumeIdx)[0];
        Call.Require(row.m_eGrade == GradeType.GRADE_ANCIENT, ErrorCode.CustomizeCostumeOnlyForAcient);
        Call.Require(row.m_iisCustomizeBool != 1, ErrorCode.CustomizeCostumeFailedNotForCustomize);
        Call.Require(Tailor.CanLendLook(Rules.Model.Costume.Create(model), Rules.Model.Costume.Create(costume)),
            ErrorCode.CustomizeCostumeForSameEquipSlot);
        Bag.Use(call, Tailor.LookTicket, 1);
        Wallet.Pay(call, MoneyType.GOLD, row.m_iCustomizeGold);
        costume.CustomizeId = model.CustomizeId != 0 ? model.CustomizeId : model.CostumeId;
        costume.CostumeColor = 0;
        return call.Tell(new CustomizeCostumeResponse
        {
            CustomizedCostumeInfo = costume, DeletedCostumeIdx = model.CostumeIdx,
        });
    }

    /// <summary>The first colour is everybody's; the others are those of the grades that the hero has had.</summary>
    public static CostumeColorResponse Dye(Call call, CostumeColorRequest request)
    {
        var costume = call.Hero.CostumeList.One(request.CostumeIdx);
        var look = Tailor.Colours(Rules.Model.Costume.Create(costume).Look).ElementAtOrDefault((int)request.Color - 1);
        Call.Require(look != null && (request.Color == 1 || call.State<CodexBook>().Had.Contains(look.m_uID)),
            ErrorCode.DoNotHaveCodexData);
        costume.CostumeColor = request.Color;
        return new() { Costume = costume };
    }

    /// <summary>Finds a costume, and uses up one that is alike for it.</summary>
    static Costume WithOneAlike(Call call, long index, long material)
    {
        var costume = call.Hero.CostumeList.One(index);
        var spent = call.Hero.CostumeList.Spend([material], 1, index)[0];
        Call.Require(Tailor.AreAlike(spent.Row(), costume.Row()), ErrorCode.NotMatchGrade);
        return costume;
    }

    static void SetAwake(Costume costume, int step)
    {
        costume.Awake = step;
        foreach (var option in costume.Option)
            option.Value = Tailor.ValueAt(Tables.ItemCostumeOption.Collection[(uint)option.OptionId], step);
    }
}
