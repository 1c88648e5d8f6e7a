/*
 * Turns the text and keys that reach the focused field into edits. Committed text passes the
 * Accept filter and goes into _edit, which holds text, caret and selection, while keys move the
 * caret, delete, or undo and redo there. Take then copies a changed text to _text, redraws it and
 * raises the change events. Text that an input method is still composing lives in _composed,
 * outside _edit, and holds back key handling until it is empty again.
 */
namespace Studio.Engine;

public partial class InputField : IFocusable
{
    void IFocusable.OnText(string text)
    {
        bool isComposed = _composed.Length > 0;
        _composed = "";
        Insert(text);
        if (isComposed)
        {
            // Without this, a single composed letter and the next typed letter would be undone as
            // one edit.
            _edit.EndTyping();
            // Insert redraws nothing if the filter refuses the text, and the label would still
            // show the composed letters.
            ShowText();
        }
    }

    void IFocusable.OnComposing(string text)
    {
        _composed = text;
        ShowText();
        ShowMarks();
    }

    bool IFocusable.OnKey(Key key, KeyModifiers modifiers)
    {
        if (_composed.Length > 0)
        {
            // The input method handles keys while it is composing.
            return true;
        }

        bool selects = modifiers.HasFlag(KeyModifiers.Shift);
        bool isWide = modifiers.HasFlag(KeyModifiers.Control);
        switch (key)
        {
            // False leaves the key to the caller. Any other key counts as handled, even one
            // without a case below.
            case >= Key.F1 or Key.None:
                return false;
            case Key.Escape:
                App.Input.SetFocus(null);
                return true;
            case Key.Tab:
                FocusNext(selects ? -1 : 1);
                return true;
            case Key.Enter when !IsMultiline || isWide:
                DoSubmit();
                return true;
            case Key.Enter:
                Insert("\n");
                return true;
            case Key.Backspace:
                // With a selection, Delete removes just that and ignores the position passed here.
                _edit.Delete(isWide ? _edit.WordBefore(_edit.Caret) : _edit.Before(_edit.Caret));
                break;
            case Key.Delete:
                _edit.Delete(isWide ? _edit.WordAfter(_edit.Caret) : _edit.After(_edit.Caret));
                break;
            case Key.Left or Key.Right:
                MoveSideways(key == Key.Right, isWide, selects);
                break;
            case Key.Up or Key.Down when IsMultiline:
                _edit.Move(LineBeside(key == Key.Down), selects);
                break;
            case Key.Home or Key.Up:
                // Searches the characters before the caret. In "ab\ncd" with the caret at 5, the
                // break is at 2, so the caret goes to 3. Without a break, -1 + 1 gives 0. Max
                // keeps the start index valid when the caret is at 0.
                _edit.Move(IsMultiline && !isWide ? _text.LastIndexOf('\n', Math.Max(0, _edit.Caret - 1), _edit.Caret) + 1 : 0, selects);
                break;
            case Key.End or Key.Down:
                int end = IsMultiline && !isWide ? _text.IndexOf('\n', _edit.Caret) : -1;
                _edit.Move(end < 0 ? _text.Length : end, selects);
                break;
            case Key.A when isWide:
                _edit.Select(0, _text.Length);
                break;
            case Key.C or Key.X when isWide:
                // A password is never copied, so cutting one leaves the text as it is too.
                if (_edit.Selected.Length > 0 && Kind != InputKind.Password)
                {
                    App.Host.Clipboard = _edit.Selected;
                    if (key == Key.X)
                    {
                        _edit.Insert("", 0);
                    }
                }

                break;
            case Key.Z when isWide && !selects:
                _edit.Undo();
                break;
            // Ctrl+Shift+Z gets here because the case above excludes Shift.
            case Key.Z or Key.Y when isWide:
                _edit.Redo();
                break;
            case Key.V when isWide:
                Insert(App.Host.Clipboard ?? "");
                return true;
        }

        // Needed after mere caret moves too: Take raises events only for a changed text, but
        // updates the marks each time.
        Take();
        return true;
    }

    private void Insert(string text)
    {
        // The selection is left out of both sides because the new text replaces it. With ".5"
        // selected in "1.5", a decimal field accepts another point.
        text = Kind.Accept(text, _text[.._edit.Start], _text[_edit.End..], IsMultiline);
        if (text.Length > 0)
        {
            _edit.Insert(text, Limit);
            Take();
        }
    }

    /// <summary>Moves the caret in the direction of the arrow key. In Hebrew and Arabic, forwards is to the left.</summary>
    private void MoveSideways(bool right, bool byWord, bool selects)
    {
        // In right-to-left text, the right arrow gives true != true, so the caret goes backwards.
        bool forwards = right != IsRightToLeftAt(_edit.Caret);
        if (_edit.Caret != _edit.Anchor && !selects)
        {
            _edit.Move(forwards ? _edit.End : _edit.Start, false);
            return;
        }

        int caret = _edit.Caret;
        _edit.Move((forwards, byWord) switch
        {
            (true, true) => _edit.WordAfter(caret),
            (true, false) => _edit.After(caret),
            (false, true) => _edit.WordBefore(caret),
            (false, false) => _edit.Before(caret),
        }, selects);
    }

    /// <summary>Stays within the same dialog, because fields below it are covered.</summary>
    private void FocusNext(int step)
    {
        var dialog = GetComponentInParent<DialogMotion>();
        var fields = App.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<InputField>())
            .Where(field => field.IsActiveAndEnabled && field.GetComponentInParent<DialogMotion>() == dialog).ToList();
        // Adding the count keeps the index from going negative: from field 0 of 3, step -1 gives
        // (0 - 1 + 3) % 3 = 2, the last field.
        fields[(fields.IndexOf(this) + step + fields.Count) % fields.Count].TakeFocus();
    }
}
