using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Fight;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>
/// Brings the buttons of actions to life, hands each its cool-downs and pictures, and says why one can't be used.
/// </summary>
public sealed class CoolTimeUI : EventMessageHandler
{
    const float MessageSeconds = 1;

    /// <summary>The buttons of the hero, with both changes of form, and those of the possessing spirit.</summary>
    [Content] List<CoolTimeButton> m_buttons = [], m_buttonsMob = [];
    [Content] GameObject m_goUnserviceabilltySkillMsg;
    [Content] Text cTextUnserviceabilltySkillMsg;
    Routine? hiding;

    protected override void OnCreate()
    {
        var system = VezGameSystem.Instance;
        var guards = system.IsManagerInitialized && !system.LocalService && MyHero.GetEquippedSurvivalSkillDefence();
        foreach (var button in m_buttons.Concat(m_buttonsMob))
            if (guards && button.m_iSlotID == ActiveSlotType.EVA_SKILL)
                button.Behave<CoolTimeSpecialSkill>();
            else
                button.Behave<CoolTimeSkill>();
    }

    public CoolTimeButton? Find(ActiveSlotType slot, bool ofSpirit = false)
    {
        foreach (var button in ofSpirit ? m_buttonsMob : m_buttons)
            if (button.m_iSlotID == slot)
                return button;
        return null;
    }

    public override void OnCooldown(int iSlotID, float fCoolTime, bool bSpiritMob) =>
        Find((ActiveSlotType)iSlotID, bSpiritMob)?.m_cCoolTime.OnShow(fCoolTime);

    public override void OnPossessionSkillLock(ActiveSlotType eSlot, bool bLock) =>
        Find(eSlot, ofSpirit: true)?.m_cCoolTime.OnSkillLock(eSlot, bLock);

    public override void OnShowUnserviceabillitySkillMsg(string szMsg)
    {
        if (!m_goUnserviceabilltySkillMsg.ActiveSelf) // somebody who keeps pressing has heard it
            VezSoundManager.Instance.PlayUISound(ButtonSound.Refused);
        cTextUnserviceabilltySkillMsg.Value = szMsg;
        m_goUnserviceabilltySkillMsg.SetActive(true);
        hiding?.Stop();
        hiding = After(MessageSeconds, () => m_goUnserviceabilltySkillMsg.Show(false));
    }

    public override void OnTransPlayer(uint uiPCID)
    {
        if (Tables.PC.GetPCInfo(uiPCID) is not { } body)
            return;
        var isSpirit = body.m_eChangeType == CharacterType.SPIRIT_MOB;
        foreach (var button in isSpirit ? m_buttonsMob : m_buttons)
            if (SkillOf(body, button.m_iSlotID, isSpirit) is { } skill)
                button.m_cCoolTime.OnChangeSkill(skill);
    }

    static SkillInfo? SkillOf(PCInfo body, ActiveSlotType slot, bool isSpirit)
    {
        if (slot == ActiveSlotType.EVA_SKILL && !isSpirit && !VezGameSystem.Instance.LocalService)
            return MyHero.GetEquippedSurvivalSkill(true)?.Context;
        var id = slot switch
        {
            ActiveSlotType.SKILL_1ST => body.GetSkillID(PCSkillSet.SKILL1_BASIC),
            ActiveSlotType.SKILL_2ND => body.GetSkillID(PCSkillSet.SKILL2_BASIC),
            ActiveSlotType.SKILL_3RD => body.GetSkillID(PCSkillSet.UNIQUE_BASIC),
            ActiveSlotType.EVA_SKILL => body.GetSpecialDODSkillID(),
            _ => 0u,
        };
        return id == 0 ? null : Tables.Skill.FindContext(id);
    }
}
