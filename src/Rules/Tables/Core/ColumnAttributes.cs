namespace Rules.Tables;

/// <summary>
/// The field of a row stands in so many columns: an array, a list of values or of records, or a map from the members of an
/// enumeration in the order of their values, without the first <see cref="From"/>. Neighbours that are
/// <see cref="Together"/> take turns: the first column of each, then the second of each.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CountAttribute(int count) : Attribute
{
    public int Count => count;
    public int From { get; set; }
    public bool Together { get; set; }
}

/// <summary>Stands in the file as a whole number, and is worth so much for each.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class WholeAttribute(float worth = 1) : Attribute
{
    public float Worth => worth;
}

/// <summary>Stands in the file as frames, of which a second has 30.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FramesAttribute : Attribute;

/// <summary>Stands in the file as "red,green,blue,alpha" from 0 to 255.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ColourAttribute : Attribute;

/// <summary>A number that may be below zero. Few may: what costs, lasts or hurts less than nothing is a slip.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SignedAttribute : Attribute;

/// <summary>No column: worked out when the table is read.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ComputedAttribute : Attribute;

/// <summary>
/// The row of a table that an id names, or all rows of a group. Fields called m_u…StorageTIDRef and the like say so by their
/// names. An id of 0 names none.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public class ToAttribute(eTemplateType table) : Attribute
{
    public eTemplateType Table => table;

    /// <summary>Another id that names nothing.</summary>
    public uint Except { get; set; }
}

/// <summary>The id of a group of rows.</summary>
public sealed class ToGroupAttribute(eTemplateType table) : ToAttribute(table);

/// <summary>What the id names depends on the kind that stands in another column, as <see cref="Reference"/> says.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ByAttribute(string kind) : Attribute
{
    public string Kind => kind;
}

/// <summary>A group of <see cref="RandomRewardTemplate"/>, from which the server draws.</summary>
public sealed class DrawnAttribute() : ToAttribute(eTemplateType.eMax);

/// <summary>A talk of a story. Each hero has its own, under the id plus a million times the hero's.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TalkAttribute : Attribute;

/// <summary>Looks like the path of an asset, but is that of an object below the main canvas.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OnScreenAttribute : Attribute;

/// <summary>
/// The name of an asset in one of these folders, or several between commas. Other assets are named with their whole
/// path.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class InAttribute(params string[] folders) : Attribute
{
    public IReadOnlyList<string> Folders => folders;
}
