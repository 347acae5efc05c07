using Game.App;
using Game.UI.Companions;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>The skills of the hero and its partner.</summary>
partial class WebNet
{
    static ReqUpgradeSkill NameSkill(int owner, int kind, long idx, int tier = 0) =>
        new() { CharacterType = owner, SkillType = kind, SkillIdx = idx, PassiveSubType = tier };

    public void ReqSkillUpgrade(int chrType, int skillType, long skillIdx, int passiveSubType) =>
        SendRequest(MsgID.MsgSkillUpgrade, new SkillUpgradeRequest
        {
            HeroIdx = VezDataManager.User.active_hero_idx,
            UpgradeSkill = NameSkill(chrType, skillType, skillIdx, passiveSubType),
        }, bLock: false);

    void ResSkillUpgrade(SkillUpgradeResponse reply)
    {
        var power = WarPointNotice.Begin();
        var told = reply.UpgradeSkill;
        ReplyChanges.TakeUp(reply);
        var hero = VezDataManager.User.GetHero(reply.Heroupdateinfos?.HeroIdx ?? 0);
        var skill = Records.BuildOne(told, change => hero?.SetUpgradeSkill(change));
        MyHero.RefreshStatusInfo();
        if (skill != null)
            Bus?.OnResSkillUpgrade(told.CharacterType, told.PassiveSubType, skill);
        Bus?.OnRefreshMoney();
        power.Show();
    }

    public void ReqSkillTranscend(int chrType, int skillType, long skillIdx) =>
        SendRequest(MsgID.MsgSkillTranscend,
            new SkillTranscendRequest { UpgradeSkill = NameSkill(chrType, skillType, skillIdx) });

    void ResSkillTranscend(SkillTranscendResponse reply)
    {
        var power = WarPointNotice.Begin();
        var hero = VezDataManager.User.GetHero(reply.Heroupdateinfos?.HeroIdx ?? 0);
        hero?.ApplyHeroUpdate(reply.Heroupdateinfos);
        if (reply.UpgradeSkill is not { } told
            || Records.BuildOne(told, change => hero?.SetUpgradeSkill(change)) is not { } skill)
            return;
        Bus?.OnResSkillTranscend(told.CharacterType, told.PassiveSubType, skill);
        Bus?.OnRefreshMoney();
        power.Show();
    }

    public void ReqSkillEquip(CharacterType eCharType, SkillType eSkillType, long lIdx) =>
        SendRequest(MsgID.MsgSkillEquip,
            new SkillEquipRequest { EquipSkill = NameSkill((int)eCharType, (int)eSkillType, lIdx) });

    void ResSkillEquip(SkillEquipResponse reply)
    {
        List<ISkillEntity> changed = [.. reply.UnequipSkillList.Concat(reply.EquipSkillList)
            .Select(MyHero.SetUpgradeSkill).OfType<ISkillEntity>()];
        Bus?.OnResSkillEquip(changed);
    }

    public void ReqSkillOpen(CharacterType eCharType, SkillType eSkillType, long lIdx, PassiveSubType passiveSubType) =>
        SendRequest(MsgID.MsgSkillOpen,
            new SkillOpenRequest { OpenSkill = NameSkill((int)eCharType, (int)eSkillType, lIdx, (int)passiveSubType) });

    void ResSkillOpen(SkillOpenResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        MyHero.UpdateMaterial(reply.UseMaterial);
        if (Records.BuildOne(reply.OpenSkill, MyHero.SetUpgradeSkill) is { } skill)
            Bus?.OnResSkillOpen(reply.OpenSkill.CharacterType, reply.OpenSkill.PassiveSubType, skill);
        Bus?.OnRefreshMoney();
    }

    /// <summary>The hero forgets its skills, and has their points again.</summary>
    public void ReqSkillInitialize() => SendRequest(MsgID.MsgSkillInitialize, new SkillInitializeRequest());

    void ResSkillInitialize(SkillInitializeResponse reply)
    {
        VezDataManager.User.ApplyUserUpdate(reply.Userupdateinfos);
        if (reply.Heroupdateinfos != null && VezDataManager.User.GetHero(reply.Heroupdateinfos.HeroIdx) is { } hero)
        {
            hero.ApplyHeroUpdate(reply.Heroupdateinfos);
            hero.ActiveSkillList.Clear();
            hero.UpdateSkills(reply.HeroActiveSkillList.Concat(reply.CreatureActiveSkillList));
        }
        MyHero.UpdateProgress(reply.ChangeQuestList, reply.ChangeAchieveList, reply.ChangeJourneyEvent, reply.ChangeMainQuest);
        Bus?.OnResSkillInitialize();
        Bus?.OnRefreshMoney();
    }

    // ---- Rage

    static RageSkill? TakeUpRage(PatternSkill? told)
    {
        var skill = MyHero.RageSkillList.Find(held => held.ServerIdx == told?.SkillIdx);
        skill?.UpdateRageSkill(told!);
        return skill;
    }

    public void ReqPatternSkillEnchant(long _lIdx) =>
        SendRequest(MsgID.MsgPatternSkillEnchant, new PatternSkillEnchantRequest { PatternSkillIdx = _lIdx });

    void ResPatternSkillEnchant(PatternSkillEnchantResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        if (reply.UseMaterial != null)
            MyHero.UpdateMaterial(reply.UseMaterial);
        Bus?.OnRefreshMoney();
        if (TakeUpRage(reply.EnchantedPatternSkill) is not { } skill)
            return;
        Bus?.OnUpgradePatternSkill(skill);
        RageSkillUpgradeResult.Open(skill);
        VezSoundManager.Instance.PlayUISound("button_enhance 1");
    }

    public void ReqPatternSkillEquip(long _lIdx, int _iSkillSetType) =>
        SendRequest(MsgID.MsgPatternSkillEquip,
            new PatternSkillEquipRequest { PatternSkillIdx = _lIdx, EquipSkillsetType = _iSkillSetType });

    void ResPatternSkillEquip(PatternSkillEquipResponse reply)
    {
        TakeUpRage(reply.UnequippedPatternSkill);
        if (TakeUpRage(reply.EquippedPatternSkill) is not { } skill)
            return;
        Bus?.OnSetEquipPatternSkill(skill);
        Bus?.OnRefreshPatternSkill(skill, false);
        VezSoundManager.Instance.PlayUISound("button_equip");
    }

    public void ReqPatternSkillBuy(long _lIdx) =>
        SendRequest(MsgID.MsgPatternSkillBuy, new PatternSkillBuyRequest { PatternSkillIdx = _lIdx });

    void ResPatternSkillBuy(PatternSkillBuyResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        if (TakeUpRage(reply.EquippedPatternSkill) is { } skill)
            Bus?.OnRefreshPatternSkill(skill, true);
        Bus?.OnRefreshMoney();
    }
}
