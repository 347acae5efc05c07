using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Nodes;

namespace Game.App;

/// <summary>Values by name, written as JSON one behind the other.</summary>
public sealed class JsonParam
{
    JsonObject m_cParam = [];

    public JsonParam(string param = "")
    {
        if (param != "")
            m_cParam = JsonNode.Parse(param)!.AsObject();
    }

    /// <summary>
    /// Numbers, texts, yes or no, and whole objects and lists. A name that is there already gets the new value.
    /// </summary>
    public JsonParam AddParam(string key, JsonNode? value)
    {
        m_cParam[key] = value;
        return this;
    }

    public JsonParam AddParam(string key, JsonParam value) => AddParam(key, value.m_cParam.DeepClone());

    public JsonParam RemoveParam(string key)
    {
        m_cParam.Remove(key);
        return this;
    }

    /// <summary>Reads a value by its name. False if there is no such name, or a value of another kind.</summary>
    public bool GetParam<T>(string key, [MaybeNullWhen(false)] out T value)
    {
        value = default;
        return m_cParam[key] switch
        {
            T node => (value = node) != null,
            JsonValue found => found.TryGetValue(out value),
            _ => false,
        };
    }

    public bool GetParam(string key, JsonParam value)
    {
        if (m_cParam[key] is not JsonObject found)
            return false;
        value.m_cParam = found.DeepClone().AsObject();
        return true;
    }

    public override string ToString() => m_cParam.ToJsonString();
}
