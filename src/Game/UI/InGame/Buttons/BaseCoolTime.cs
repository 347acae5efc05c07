using Engine.Graphics;
using Game.App;
using Game.Stage;
using Game.UI.Framework;
using Rules.Fight;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>
/// What all buttons of actions share: a picture, a lock, and a cool-down in game time that goes on while they are
/// hidden.
/// </summary>
public abstract class BaseCoolTime : UIEventMessageHandler
{
    protected CoolTimeButton view;
    protected float m_fCoolTime;
    double readyAt;

    public bool IsCooling { get; private set; }

    public bool IsLocked { get; private set; }

    /// <summary>The level in which its skill can be learned; 0 if that is not what it waits for.</summary>
    protected int OpensAtLevel { get; private set; }

    protected ActiveSlotType Slot => view.m_iSlotID;

    public virtual void Init(CoolTimeButton button) => view = button;

    // ---- Using it

    public void ActiveSkill()
    {
        var controller = VezControllerManager.Instance;
        switch (Slot)
        {
            case ActiveSlotType.TAG_SKILL: break;
            case ActiveSlotType.TAG: controller.OnClickTrans(); break;
            case ActiveSlotType.TAG_MONSTER: controller.OnClickTransSpritMob(); break;
            case ActiveSlotType.BLITZ_ATTACK: controller.OnClickBlitzAttack(); break;
            case ActiveSlotType.RAGE_MODE: controller.OnClickRageMode(); break;
            case ActiveSlotType.FOLLOWER_ATTACK: controller.OnClickFollowerAttack(); break;
            default: controller.OnActiveSkill(Slot, false); break;
        }
    }

    /// <summary>Begins or ends a skill that lasts while it is held.</summary>
    public void ToggleSkill(bool value) => VezControllerManager.Instance.OnToggleSkill(Slot, value, false);

    public void InteractButton(bool isInteract) => view.m_cButton.Interactable = isInteract;

    // ---- Cooling

    public virtual void OnShow(float fCoolTime) => Cool(fCoolTime, 1);

    /// <param name="ratio">How much of it is still to run.</param>
    protected void Cool(float length, float ratio)
    {
        m_fCoolTime = length;
        readyAt = Time.Now + length * ratio;
        IsCooling = true;
        InteractButton(false);
        view.m_imgCoolTime.SetActive(true);
        OnUpdate();
    }

    public void OnHide()
    {
        if (IsCooling)
        {
            view.m_goFlash.Replay();
            if (Slot is ActiveSlotType.SKILL_1ST or ActiveSlotType.SKILL_2ND or ActiveSlotType.SKILL_3RD or ActiveSlotType.TAG)
                VezSoundManager.Instance.PlayUISound("skill_ready");
        }
        IsCooling = false;
        InteractButton(!IsLocked);
        view.m_imgCoolTime.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (IsCooling)
            OnUpdate();
    }

    void OnUpdate()
    {
        var left = (float)(readyAt - Time.Now);
        if (left <= 0)
        {
            OnHide();
            return;
        }
        view.m_txtCoolTime.Value = Counting.Number((int)MathF.Ceiling(left));
    }

    // ---- Locks

    /// <param name="skilInfo">The skill that the hero has not learned, if that is why.</param>
    public void SetLock(SkillInfo? skilInfo)
    {
        IsLocked = true;
        InteractButton(false);
        view.m_imgLock.SetActive(true);
        OpensAtLevel = skilInfo != null && MyHero.level < skilInfo.m_iLearnLv ? skilInfo.m_iLearnLv : 0;
        view.m_txtOpenLevel.Value = OpensAtLevel > 0 ? CommonUtil.LevelText(OpensAtLevel) : "";
    }

    public void UnLock()
    {
        IsLocked = false;
        InteractButton(!IsCooling);
        view.m_imgLock.SetActive(false);
    }

    public override void OnSkillLock(ActiveSlotType eSkillSlot, bool bLock)
    {
        if (eSkillSlot != Slot)
            return;
        if (bLock)
            SetLock(null);
        else
            UnLock();
    }

    // ---- Its picture

    public void OnChangeSkill(SkillInfo info) => SetSkillIcon(info.m_szSkillIcon);

    public override void OnChangeSkillIcon(int iSlotID, SkillInfo info) =>
        OnChangeSlotIcon(iSlotID, info.m_szSkillIcon);

    public override void OnChangeSlotIcon(int iSlotID, string szIconPath)
    {
        if (iSlotID == (int)Slot)
            SetSkillIcon(szIconPath);
    }

    void SetSkillIcon(string path)
    {
        if (path is not ("" or "0") && VezAssetBundleManager.ResourcesLoad<Sprite>(path) is { } icon)
        {
            view.m_imgSkill.Sprite = icon;
            view.m_imgSkill.Color = Color.White;
        }
        view.m_goIcon.SetActive(true);
        view.m_goWaitsForIcon.Show(true);
    }
}
