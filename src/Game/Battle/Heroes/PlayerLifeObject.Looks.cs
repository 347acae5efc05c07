using System.Collections;
using System.Numerics;
using Engine.Core;
using Game.App;
using Game.Render;
using Game.Stage;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Game.Battle;

// What it wears, and the souls that go round the one who sings for them.
partial class PlayerLifeObject
{
    const uint SoulSinger = 3;
    const int iMaxTransSoul = 3;

    EquipSet? m_cEquipSet;
    TransSoulObject[] m_arrTransSoulObject = [];
    int iLastTransSoulNum = -1;

    EquipSet Outfit => m_cEquipSet ??= new(GameObject);

    public override void EquipOutfit(OutfitData equip, bool isCollectionView)
    {
        Outfit.Equip(equip);
        RefreshLooks();
    }

    public override void EquipOutfitsAll(IReadOnlyDictionary<OutfitSlot, OutfitData?> equipments)
    {
        if (!IsHero())
            return;
        Outfit.Equip(equipments.GetValueOrDefault(OutfitSlot.Weapon));
        CombineOutfits(equipments.GetValueOrDefault(OutfitSlot.Helmet), equipments.GetValueOrDefault(OutfitSlot.Armor),
            equipments.GetValueOrDefault(OutfitSlot.Gloves), equipments.GetValueOrDefault(OutfitSlot.Shoes));
    }

    /// <summary>Puts on four pieces that are drawn as one, for a battle.</summary>
    public void CombineOutfits(OutfitData? helmet, OutfitData? armor, OutfitData? gloves, OutfitData? shoes)
    {
        foreach (var piece in (ReadOnlySpan<OutfitData?>)[helmet, armor, gloves, shoes])
            Outfit.EquipReserve(piece);
        Outfit.ProcessReserved();
        RefreshLooks();
    }

    public override void SetWeaponState(bool bState, int iRightorLeft) =>
        m_cEquipSet?.SetWeaponState(bState, iRightorLeft);

    void RefreshLooks()
    {
        var looks = m_cRendererSetting = GameObject.GetOrAdd<CRTRendererSetting>();
        looks.Refresh();
        looks.SetVector("_RimColor", PcInfo.m_v4DefaultRimlightColor);
        looks.SetVector("_SpecRimInfo", PcInfo.m_v4DefaultSpeRimInfo);
        if (!IsBotAll())
            looks.ChangePlayerOutlineShader(HeroColors.Of((CharacterConstant)UnitID), 1, 1);
    }

    IEnumerator DelayRendererSettingCoroutine()
    {
        yield return Wait.EndOfFrame;
        if (RendererSetting is not { } looks)
            yield break; // he only stands in a gallery
        looks.Refresh();
        looks.SetShadowReceive(!VezEventSceneManager.Instance.IsAnyScenePlaying());
    }

    public override void SetVisible(bool bState, string? szParts = null)
    {
        base.SetVisible(bState, szParts);
        foreach (var soul in m_arrTransSoulObject)
            soul.GameObject.SetActive(bState);
    }

    // ---- Souls

    public void SetTransSoul()
    {
        if (UnitID != SoulSinger || m_arrTransSoulObject.Length > 0)
            return;
        List<TransSoulObject> souls = [];
        for (var i = 0; i < iMaxTransSoul; i++)
        {
            var path = $"Fx/Soul_Trail_Rai_0{i % 3 + 1}";
            if (VezAssetBundleManager.Instantiate(path, Transform.Position, Transform.Rotation) is not { } made)
                continue;
            var soul = made.GetOrAdd<TransSoulObject>();
            var part = (float)i / iMaxTransSoul;
            soul.Init(GetDummy("Dum_Hit"), Transform.Forward.Turned(360 * part), -0.9f, -0.2f, part);
            souls.Add(soul);
        }
        m_arrTransSoulObject = [.. souls];
    }

    /// <summary>Puts all souls at a place, from which they glide back to their circle.</summary>
    public void SetTransSoulPos(Vector3 v3Pos)
    {
        foreach (var soul in m_arrTransSoulObject)
            soul.Transform.Position = v3Pos;
    }

    /// <summary>Nothing drifts before the face of a winner.</summary>
    protected void SendSoulsAway()
    {
        foreach (var soul in m_arrTransSoulObject)
            soul.Leave();
    }

    /// <summary>Sends a soul to where her spells leave her.</summary>
    /// <param name="iFireNum">-1 for the nearest, but not for the same one twice.</param>
    public void SetFireTransSoul(int iFireNum)
    {
        var muzzle = GetDummy("Dum_Fire").Transform.Position;
        if (iFireNum < 0)
        {
            var least = float.MaxValue;
            for (var i = 0; i < m_arrTransSoulObject.Length; i++)
                if (i != iLastTransSoulNum
                    && Vector3.Distance(m_arrTransSoulObject[i].Transform.Position, muzzle) is var way
                    && way < least)
                {
                    iFireNum = i;
                    least = way;
                }
            if (iFireNum >= 0)
                iLastTransSoulNum = iFireNum;
        }
        if ((uint)iFireNum < m_arrTransSoulObject.Length)
            m_arrTransSoulObject[iFireNum].Fire(muzzle + Transform.Forward * 0.7f, 1);
    }
}
