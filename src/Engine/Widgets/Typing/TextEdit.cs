using System.Globalization;

namespace Studio.Engine;

/// <summary>
/// A text with a caret and a selection, and the editing operations of the keyboard. Letters and their combining marks are never separated.
/// </summary>
internal sealed class TextEdit
{
    private readonly Stack<(string Text, int Caret)> _undone = new();
    private readonly Stack<(string Text, int Caret)> _done = new();
    private int _lastTyped = -1;

    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>The start of the selection, which extends from here to the caret.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public string Selected => Text[Start..End];

    /// <summary>Replaces the whole text and puts the caret after it.</summary>
    public void Reset(string text)
    {
        Text = text;
        Caret = Anchor = text.Length;
        _done.Clear();
        _undone.Clear();
    }

    /// <summary>Undoes the last edit. Letters typed without interruption are one edit.</summary>
    public void Undo() => Step(_done, _undone);

    /// <summary>Starts a new edit for undo with the next typed letter.</summary>
    public void EndTyping() => _lastTyped = -1;

    public void Redo() => Step(_undone, _done);

    public void Move(int to, bool selects)
    {
        Caret = Math.Clamp(to, 0, Text.Length);
        Anchor = selects ? Anchor : Caret;
    }

    public void Select(int start, int end) => (Anchor, Caret) = (Math.Clamp(start, 0, Text.Length), Math.Clamp(end, 0, Text.Length));

    /// <summary>Replaces the selection by a text, up to the length limit.</summary>
    public void Insert(string text, int limit)
    {
        int room = limit <= 0 ? int.MaxValue : limit - (Text.Length - (End - Start));
        int taken = 0;
        while (taken < text.Length)
        {
            int next = taken + StringInfo.GetNextTextElementLength(text.AsSpan(taken));
            if (next > room)
            {
                break;
            }

            taken = next;
        }

        int start = Start;
        bool goesOn = taken == 1 && Start == End && start == _lastTyped && IsLetter(text[0]);
        if ((taken > 0 || Start < End) && !goesOn)
        {
            _done.Push((Text, Caret));
        }

        _undone.Clear();
        _lastTyped = taken == 1 ? start + 1 : -1;
        Text = Text[..start] + text[..taken] + Text[End..];
        Caret = Anchor = start + taken;
    }

    /// <summary>Deletes the selection or, without one, the text between the caret and a position.</summary>
    public void Delete(int to)
    {
        if (Caret == Anchor)
        {
            Anchor = to;
        }

        Insert("", 0);
    }

    public int Before(int index)
    {
        int at = 0;
        for (int next = 0; next < index;)
        {
            at = next;
            next += StringInfo.GetNextTextElementLength(Text.AsSpan(next));
        }

        return at;
    }

    public int After(int index) => index >= Text.Length ? Text.Length : index + StringInfo.GetNextTextElementLength(Text.AsSpan(index));

    public int WordBefore(int index)
    {
        while (index > 0 && !IsWord(index - 1))
        {
            index--;
        }

        while (index > 0 && IsWord(index - 1))
        {
            index--;
        }

        return index;
    }

    public int WordAfter(int index)
    {
        while (index < Text.Length && IsWord(index))
        {
            index++;
        }

        while (index < Text.Length && !IsWord(index))
        {
            index++;
        }

        return index;
    }

    private bool IsWord(int index) => IsLetter(Text[index]);

    private static bool IsLetter(char c) => !char.IsWhiteSpace(c) && !char.IsPunctuation(c);

    private void Step(Stack<(string Text, int Caret)> from, Stack<(string Text, int Caret)> to)
    {
        if (from.TryPop(out var edit))
        {
            to.Push((Text, Caret));
            Text = edit.Text;
            Caret = Anchor = edit.Caret;
            _lastTyped = -1;
        }
    }
}
