using Ovrin2Protocol;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Mail;
using Server.Web;

namespace Server.Tutorial;

/// <summary>The steps for which a hero has been given materials.</summary>
sealed class LessonMaterials
{
    public HashSet<uint> Given = [];
}

/// <summary>How far a player has been led by the hand.</summary>
[Family]
static class Tutorials
{
    /// <summary>With this step the lobby ends lessons that an earlier one has missed.</summary>
    const int RepairStep = 13020;

    public static TutorialClearListResponse ListCleared(Call call, TutorialClearListRequest request) =>
        new() { ClearGroupList = { call.Known?.User.ClearTutorialGroupList ?? [] } };

    public static TutorialClearResponse Clear(Call call, TutorialClearRequest request)
    {
        var steps = Tables.Tutorial.Collection;
        var step = steps.GetValueOrDefault((uint)request.TutorialId);
        Call.Require(step != null && step.m_iGroupID == request.TutorialGroup, ErrorCode.InvalidTutorialId);
        TutorialGroups.Complete(call, step);
        if (request.SkipOn || request.TutorialId == RepairStep)
            foreach (var passed in steps.Values.Where(s => s.m_iGroupID <= request.TutorialGroup))
                TutorialGroups.Complete(call.User, passed.m_iGroupID);
        SendMaterials(call);
        return new()
        {
            ClearTutorialGroup = request.TutorialGroup,
            TutorialId = request.TutorialId, Userupdateinfos = call.UserChanges,
        };
    }

    /// <summary>Fills up what a step has the player use: once, whatever becomes of it.</summary>
    public static TutorialCheckMaterialResponse CheckMaterial(Call call, TutorialCheckMaterialRequest request)
    {
        var step = Tables.Tutorial.Collection.GetValueOrDefault((uint)request.TutorialTemplateId);
        Call.Require(step != null, ErrorCode.InvalidTutorialId);
        if (call.User.ClearTutorialGroupList.Contains(step.m_iGroupID)
            || !Tables.Storage.Collection.TryGetValue(step.m_uTutorialMaterial, out var row))
            return new();
        var missing = Math.Max(0, step.m_iTutorialMaterialValue - Bag.Count(call, row.m_uID));
        var isDue = missing > 0 && call.State<LessonMaterials>().Given.Add(step.m_uID);
        return new() { MaterialList = { Bag.Add(call, row.m_uID, isDue ? missing : 0) } };
    }

    /// <summary>
    /// Lessons come once to an account, and can be skipped. What they give to use comes
    /// to each hero all the same: by mail, once he has come as far in Zarn.
    /// </summary>
    internal static void SendMaterials(Call call)
    {
        var cleared = call.Hero.ZarnStageInfoMap.Keys.Count(id => !Tables.Zarn.IsHellMode((uint)id));
        foreach (var step in Tables.Tutorial.Collection.Values)
            if (step is { m_uTutorialMaterial: not 0, m_eStartCheck: TutoTermsType.LOBBY_ENTER }
                && cleared >= int.Parse(step.m_szTutoStartParam)
                && call.User.ClearTutorialGroupList.Contains(step.m_iGroupID)
                && call.State<LessonMaterials>().Given.Add(step.m_uID))
                Post.Send(call, Texts.GreetingsFromLetty,
                    Reward.Material(step.m_uTutorialMaterial, step.m_iTutorialMaterialValue));
    }
}
