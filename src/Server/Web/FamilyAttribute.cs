namespace Server.Web;

/// <summary>
/// Marks a class whose public operations answer requests: each takes the call and the request and gives
/// the reply. Which message an operation answers follows from the class of its request.
/// <code>
/// [Family]
/// static class Gear
/// {
///     public static LockItemResponse LockItem(Call call, LockItemRequest request) { … }
/// }
/// </code>
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class FamilyAttribute : Attribute;
