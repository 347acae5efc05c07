using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Rules.Model;

namespace Game.UI.Social;

/// <summary>Who said what, in one line and in the colour of its channel.</summary>
public sealed class ChattingTextLineItem : Component
{
    [Content] Text m_txtNickNameAndMessage;

    /// <summary>In bytes of UTF-8; what is longer ends in "...".</summary>
    [Content] int letterSize = 26;

    public void SetActive(bool isActive) => GameObject.SetActive(isActive);

    public void SetInfo(ChattingBase? line)
    {
        if (line != null)
            SetText(line.sendNickName, line.message, line.chatType);
    }

    public void SetText(string nickName, string message, eChattingType chatType)
    {
        var words = nickName == "" ? message : $"{nickName} : {message}";
        m_txtNickNameAndMessage.ReadsMarks = false;
        m_txtNickNameAndMessage.Color = ColorOf(chatType);
        // A line of its own within a message could pass for somebody else's.
        m_txtNickNameAndMessage.Value = StringCutter(words.ReplaceLineEndings(" "), letterSize);
    }

    public static Color ColorOf(eChattingType type) => type switch
    {
        eChattingType.Guild => new(0, 1, 0),
        eChattingType.Party => new(0, 223 / 255f, 1),
        eChattingType.Private => new(1, 0, 1),
        _ => Color.White,
    };

    static string StringCutter(string text, int showLength)
    {
        var bytes = 0;
        var length = 0;
        foreach (var letter in text.EnumerateRunes())
        {
            if ((bytes += letter.Utf8SequenceLength) > showLength)
                return text[..length] + "...";
            length += letter.Utf16SequenceLength;
        }
        return text;
    }
}
