using Google.Protobuf;
using Google.Protobuf.Collections;
using Google.Protobuf.Reflection;
using OvrinCommon;

namespace Server.Deeds;

/// <summary>
/// Works out the records by which replies tell what has changed. Such a record has the fields of what
/// it is about, under the same names, and beside each a flag that tells whether it counts.
/// </summary>
static class Changes
{
    const string Flag = "has_";

    /// <summary>The new values of all that has changed; null if nothing has.</summary>
    public static HeroUpdateInfos? OfHero(Hero before, Hero now)
    {
        var changes = Between<HeroUpdateInfos>(before, now) ?? new();
        if (now.CumulativeExp > before.CumulativeExp)
        {
            changes.HasAddExp = true;
            changes.AddExp = now.CumulativeExp - before.CumulativeExp;
            changes.HasExp = true;
            changes.Exp = now.Exp;
        }
        changes.HasActivatedHeroActiveSkillList =
            Opened(before.ActiveSkillList, now.ActiveSkillList, changes.ActivatedHeroActiveSkillList);
        changes.HasActivatedCreatureActiveSkillList =
            Opened(before.CreatureSkillList, now.CreatureSkillList, changes.ActivatedCreatureActiveSkillList);
        return changes.CalculateSize() > 0 ? changes : null;
    }

    /// <inheritdoc cref="OfHero"/>
    public static UserUpdateInfos? OfUser(User before, User now)
    {
        var changes = Between<UserUpdateInfos>(before, now) ?? new();
        if (now.CumulativeExp > before.CumulativeExp)
        {
            changes.HasAddMasterExp = true;
            changes.AddMasterExp = (int)Math.Min(int.MaxValue, now.CumulativeExp - before.CumulativeExp);
            changes.HasMasterExp = true;
            changes.MasterExp = now.MasterExp;
        }
        if (before.MasterLevel > 0 && now.MasterLevel > before.MasterLevel)
        {
            changes.HasIsMasterLevelUp = true;
            changes.IsMasterLevelUp = true;
        }
        if (now.Mileage > before.Mileage)
        {
            changes.HasAddMileage = true;
            changes.AddMileage = now.Mileage - before.Mileage;
        }
        return changes.CalculateSize() > 0 ? changes : null;
    }

    static bool Opened(IList<ActiveSkill> before, IList<ActiveSkill> now, RepeatedField<ActiveSkill> into)
    {
        into.AddRange(now.Where(skill => skill.SkillLevel > 0 && before.Any(
            old => old.SkillIdx == skill.SkillIdx && old.SkillLevel == 0)));
        return into.Count > 0;
    }

    static T? Between<T>(IMessage before, IMessage now) where T : class, IMessage<T>, new()
    {
        T? changes = null;
        foreach (var (flag, value, source) in Fields<T>.Of(now.Descriptor))
        {
            var current = source.Accessor.GetValue(now);
            if (current.Equals(source.Accessor.GetValue(before)))
                continue;
            changes ??= new();
            flag.Accessor.SetValue(changes, true);
            value.Accessor.SetValue(changes, current);
        }
        return changes;
    }

    static class Fields<T> where T : IMessage<T>, new()
    {
        static (FieldDescriptor, FieldDescriptor, FieldDescriptor)[]? found;

        /// <summary>Each flag of a record with its value, and the field that the value comes from.</summary>
        public static (FieldDescriptor Flag, FieldDescriptor Value, FieldDescriptor Source)[] Of(MessageDescriptor source)
        {
            var record = new T().Descriptor;
            return found ??= [..
                from flag in record.Fields.InDeclarationOrder()
                where flag.Name.StartsWith(Flag, StringComparison.Ordinal)
                let value = record.FindFieldByName(flag.Name[Flag.Length..])
                let field = source.FindFieldByName(flag.Name[Flag.Length..])
                where value is { IsRepeated: false } && field is { IsRepeated: false }
                select (flag, value, field)];
        }
    }
}
