/*
 * Shows the things that fly out of a dying monster: gold, item models and soul sparks. Entering
 * the dead state calls SetDeadDropItem if there is to be a drop, and CreateDropItemChaseEffect for
 * monsters with a spirit. Gold and items are handed to a DropItem component, while sparks get a
 * DropItemChaseEffect that heads for the main player.
 */
using System.Collections;
using System.Numerics;
using Engine.Core;
using Game.App;
using Game.Render;
using Rules.Tables;

namespace Game.Battle;

// What it leaves behind. It is only seen: what a battle pays is the server's to say.
partial class MonsterLifeObject
{
    /// <summary>
    /// Added to GoldDrop1 to pick each effect, so the enum needs this many gold values in a row.
    /// </summary>
    const int GoldPieces = 3;

    public void SetDeadDropItem()
    {
        if (!IsTargetingAbleObject() || IsNpcObject())
            return;
        var hero = Actors.GetMainPlayerScript()?.GetDummy("Dum_Hit");
        // The pieces land at different distances: 5.5, 7 and 8.5.
        for (var i = 0; i < GoldPieces; i++)
            ExecuteGoldDrop(
                eCommonEffect.GoldDrop1 + i, i, fMoveTime: 2.5f, fForwardDist: 5.5f + 1.5f * i, bSoulItem: false, bRotRes: false, hero);
    }

    /// <inheritdoc cref="DropItem.Play"/>
    public void ExecuteGoldDrop(eCommonEffect eCEffect, int positionNum, float fMoveTime, float fForwardDist, bool bSoulItem,
        bool bRotRes, GameObject? goRetObj) =>
        VezEffectManager.Instance.PlayEffectCommon(eCEffect, Transform.Position, "GoldDrop")?.GetOrAdd<DropItem>()
            .Play(Transform, positionNum, fForwardDist, bSoulItem, bRotRes, fMoveTime, goRetObj, bUsePool: true);

    /// <inheritdoc cref="DropItem.Play"/>
    public void ExecuteItemDrop(string szModelFile, int positionNum, float fMoveTime, float fForwardDist, bool bSoulItem,
        bool bRotRes, GameObject? goRetObj)
    {
        // With no name, or a model that cannot be loaded, there is neither an item nor its sound.
        if (szModelFile == "" || VezAssetBundleManager.Instantiate("Item/" + szModelFile) is not { } item)
            return;
        item.GetOrAdd<DropItem>()
            .Play(Transform, positionNum, fForwardDist, bSoulItem, bRotRes, fMoveTime, goRetObj, bUsePool: false);
        VezSoundManager.Instance.PlayItemDropSoundDelayed(item, szModelFile);
    }

    /// <summary>Sparks of its soul leave it all round, one after the other, and fly to the hero.</summary>
    public void CreateDropItemChaseEffect(int iItemNum)
    {
        // Three sparks leave at 0, 0.2 and 0.4 seconds, at 0, 120 and 240 degrees. A single one
        // takes a random direction within 90 degrees of straight ahead.
        for (var i = 0; i < iItemNum; i++)
            StartRoutine(SendSpark(0.2f * i, iItemNum == 1 ? Dice.Range(-90f, 90) : 360f / iItemNum * i));
    }

    IEnumerator SendSpark(float delay, float yaw)
    {
        const float rise = 25;
        yield return Wait.Seconds(delay);
        // Read after the wait, so the spark leaves from where the monster is by then. The spark's
        // own angles are applied first and the monster's rotation after them, which makes the yaw
        // relative to its facing.
        var way = Vector3.Transform(Vector3.UnitZ, Transform.Rotation * Angles.Rotation(new(rise, yaw, 0)));
        var from = GetDummy("Dum_Hit").Transform.Position;
        if (VezEffectManager.Instance.PlayEffectCommon(eCommonEffect.DropItem, from, "DropItem") is not { } spark
            || Actors.GetMainPlayerScript() is not { } hero)
            yield break;
        var chase = spark.GetOrAdd<DropItemChaseEffect>();
        chase.MonsterID = m_uiUnitID;
        chase.StartChase(hero.GetDummy("Dum_Hit"), -way, fSlerpTime: 1.5f, fSlerpSpeed: 6.3f, goRetObject: hero.GameObject);
    }
}
