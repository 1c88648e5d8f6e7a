using System.Globalization;

namespace Studio.Engine;

/// <summary>A text with a caret and a selection, and what keys do to them. Letters with their marks stay whole.</summary>
internal sealed class TextEdit
{
    private readonly Stack<(string Text, int Caret)> _undone = new();
    private readonly Stack<(string Text, int Caret)> _done = new();
    private int _lastTyped = -1;

    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>Where the selection began; it reaches from here to the caret.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public string Selected => Text[Start..End];

    /// <summary>Replaces the whole text and puts the caret behind it.</summary>
    public void Reset(string text)
    {
        Text = text;
        Caret = Anchor = text.Length;
        _done.Clear();
        _undone.Clear();
    }

    /// <summary>Takes the last edit back; letters typed in one go are one edit.</summary>
    public void Undo() => Step(_done, _undone);

    /// <summary>What is typed from now on is an edit of its own.</summary>
    public void EndTyping() => _lastTyped = -1;

    public void Redo() => Step(_undone, _done);

    public void Move(int to, bool selects)
    {
        Caret = Math.Clamp(to, 0, Text.Length);
        Anchor = selects ? Anchor : Caret;
    }

    public void Select(int start, int end) => (Anchor, Caret) = (Math.Clamp(start, 0, Text.Length), Math.Clamp(end, 0, Text.Length));

    /// <summary>Puts a text in the selection's place, as much of it as a limit allows.</summary>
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

    /// <summary>Deletes the selection or, without one, up to a place.</summary>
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
