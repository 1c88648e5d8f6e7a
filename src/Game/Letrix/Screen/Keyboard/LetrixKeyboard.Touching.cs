/*
 * Turns touches on the letter keys into typed letters. A touch or drag goes through Pick, which
 * claims a key, then Follow, which moves the hold or chooses within the bubble, and Release, which
 * reports the letter to the callback given to Init. The pointer, held key, hover mode and hover
 * letter are set by these steps and cleared together by LetGo.
 */
using Studio.Engine;

namespace Studio.Game;

// Only one finger can hold a key at a time. The letter is chosen by where that finger is lifted.
public abstract partial class LetrixKeyboard : IPointerDown, IPointerUp, IDrag
{
    private int? _pointerId;
    private LetrixKeyboardButton? _curDownKey;
    private bool _hoverMulti;
    private string _hoverLetter = "";

    void IPointerDown.OnPointerDown(PointerEvent e) => Pick(e);

    void IDrag.OnDragBegin(PointerEvent e) { }

    void IDrag.OnDrag(PointerEvent e)
    {
        if (_pointerId is null)
        {
            Pick(e);
        }
        else if (_pointerId == e.PointerId)
        {
            Follow(e);
        }
    }

    void IDrag.OnDragEnd(PointerEvent e) => Release(e);

    /// <summary>
    /// A drag that ends may also raise this event. The second call finds _pointerId already null,
    /// so the letter is typed once.
    /// </summary>
    void IPointerUp.OnPointerUp(PointerEvent e) => Release(e);

    protected override void OnDisable() => LetGo();

    private void Pick(PointerEvent e)
    {
        if (_curDownKey is null && LetterKeys.Find(key => key.DownContainer.Contains(e.Position)) is { } key)
        {
            _pointerId = e.PointerId;
            Hold(key);
        }
    }

    private void Follow(PointerEvent e)
    {
        if (_hoverMulti)
        {
            _hoverLetter = Hover.HighlightMultiLetter(e.Position);
            if (_hoverLetter.Length == 0)
            {
                // Out of range, the hold is dropped first because Pick ignores touches while a key
                // is held. The same finger can then take the key below it.
                LetGo();
                Pick(e);
            }
        }
        else if (LetterKeys.Find(key => key.DragOverContainer.Contains(e.Position)) is { } key && key != _curDownKey)
        {
            Hold(key);
        }
    }

    private void Release(PointerEvent e)
    {
        if (_pointerId == e.PointerId && _curDownKey is { } key)
        {
            // The letter is read before LetGo, which clears the hover letter.
            string letter = _hoverMulti ? _hoverLetter : key.Letter;
            LetGo();
            _onLetterPressed?.Invoke(letter);
        }
    }

    private void Hold(LetrixKeyboardButton key)
    {
        _curDownKey = key;
        _hoverMulti = _subLetters.TryGetValue(key.Letter, out var letters);
        Hover.SetVisible(true);
        if (_hoverMulti)
        {
            // The mode is set before PlaceOnKey, which sizes the bubble from the rows and columns
            // computed there.
            Hover.SetMultiLetterMode(letters!, _letterStates);
            Hover.PlaceOnKey(key);
            // A plain tap types the first letter, wherever it hits the key.
            Hover.Highlight(_hoverLetter = letters![0]);
        }
        else
        {
            Hover.SetSingleLetterMode(key.Letter);
            Hover.PlaceOnKey(key);
        }
    }

    private void LetGo()
    {
        Hover.Live()?.SetVisible(false);
        (_pointerId, _curDownKey, _hoverMulti, _hoverLetter) = (null, null, false, "");
    }
}
