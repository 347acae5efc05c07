using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.Battle;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>Points from the edge of the screen to a monster beyond it.</summary>
public sealed class IndicatorHUD : IndicatorBaseHUD
{
    const float Corner = 1.414f;

    /// <summary>Whom it points to.</summary>
    public BaseLifeObject? MobScript { get; private set; }

    public override EHUDType HUDType => EHUDType.MobIndicator;

    public void Show(Transform? trPlayer, Transform? trMob)
    {
        if (!trPlayer || !trMob)
        {
            VezLogManager.Error("{0} : Can't find player or monster", this);
            return;
        }
        MobScript = trMob.Get<BaseLifeObject>();
        if (!MobScript)
        {
            VezLogManager.Error("{0} : Invalid Monster object", this);
            return;
        }
        m_trBasis = trPlayer;
        m_vTargetOffset = new(0, MobScript.GetHeight(false) / 2, 0);
        m_vBasisOffset = new(0, trPlayer.Get<BaseLifeObject>() is { } player ? player.GetHeight(false) / 2 : 0, 0);
        Begin(trMob);
        GameObject.SetActive(true);
    }

    /// <summary>Paints the arrow for a kind of monster. Those to the dangerous ones are larger.</summary>
    public void SetTargetMobType(MonsterType eType)
    {
        var (color, scale) = eType switch
        {
            MonsterType.ELITE_MONSTER or MonsterType.CHAMPION_MONSTER => (new Color(1, 0.5f, 0), 1.7f),
            MonsterType.NORMAL_MONSTER or (>= MonsterType.BOSS_MONSTER and <= MonsterType.SUMMON_MONSTER) => (new Color(1, 0, 0), 1f),
            _ => (m_imageIndicator.Color, m_imageIndicator.Rect.LocalScale.X),
        };
        m_imageIndicator.Color = color;
        m_imageIndicator.Rect.LocalScale = new(scale);
    }

    public bool CheckToDraw() =>
        CheckScreenFlag && !Stage.VezCameraManager.Instance.IsTargetInScreen(TargetOffsetPos, 0);

    protected override void OnUpdate()
    {
        if (!MobScript || !m_tfTarget || !m_trBasis || MobScript.IsDying())
            Hide();
        else if (!IsCameraReady)
            InitCamera();
        else if (SetDraw(CheckToDraw()))
            Place();
    }

    void Place()
    {
        var from = m_cMainCamera!.WorldToViewport(BasisOffsetPos);
        var to = m_cMainCamera.WorldToViewport(TargetOffsetPos);
        if (to.Z < 0)
            to = -to;
        var way = Vector2.Normalize(new(to.X - from.X, to.Y - from.Y));
        PointTo(way);
        var edge = (Vector2.Clamp(way * Corner, new(-1), new(1)) + Vector2.One) / 2;
        Transform.Position = m_cUICamera!.ViewportToWorld(new(edge, 1));
    }
}
