using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The letter keys of a language. A letter is typed when the finger is lifted, so that it can slide to the right key first. One
/// finger types at a time.
/// </summary>
public partial class LetrixKeyboard : Component, IPointerDown, IPointerUp, IDrag
{
    private const int NoPointerId = -999;

    private static readonly Logger _log = Logger.For<LetrixKeyboard>();

    public LetrixKeyboardHover Hover = null!;

    private readonly Dictionary<string, List<string>> _subLetters = [];
    private readonly Dictionary<string, LetrixLetterState> _letterStates = [];
    private Action<string>? _onLetterPressed;
    private Action? _onDeletePressed;
    private Action? _onEnterPressed;
    private int _pointerId = NoPointerId;
    private LetrixKeyboardButton? _curDownKey;
    private string _hoverLetter = "";

    public IReadOnlyList<LetrixKeyboardButton> LetterKeys { get; protected set; } = [];

    /// <summary>What the keys say, in order; see <see cref="LetrixKeyboardLetters"/>.</summary>
    protected string KeyboardLetters { get; set; } = "";

    /// <summary>All that can be typed, key by key.</summary>
    public List<string> AllLetters { get; } = [];

    private bool IsMulti => _curDownKey is not null && _subLetters.ContainsKey(_curDownKey.Letter);

    public void Init(Action<string>? onLetter, Action? onDelete, Action? onEnter)
    {
        (_onLetterPressed, _onDeletePressed, _onEnterPressed) = (onLetter, onDelete, onEnter);
        AllLetters.Clear();
        _subLetters.Clear();
        _letterStates.Clear();
        BuildKeys(KeyboardLetters.ToLowerInvariant());
        LetGo();
    }

    /// <summary>Forgets what is known about the letters.</summary>
    public void ResetLetterStates()
    {
        _letterStates.Clear();
        foreach (var key in LetterKeys)
        {
            key.SetLetterState(LetrixLetterState.Default);
            key.SetSubLetterState(LetrixLetterState.Default);
        }
    }

    /// <summary>Colours the keys by what has become known.</summary>
    public void UpdateLetterStates(IReadOnlyDictionary<string, LetrixLetterState> states)
    {
        foreach (var (letter, state) in states)
        {
            _letterStates[letter] = state;
        }

        foreach (var key in LetterKeys)
        {
            if (_letterStates.TryGetValue(key.Letter, out var state))
            {
                key.SetLetterState(state);
            }

            if (_subLetters.TryGetValue(key.Letter, out var letters))
            {
                key.SetSubLetterState(letters.Where(letter => letter != key.Letter).Select(letter => _letterStates.GetValueOrDefault(letter)).Max());
            }
        }
    }

    public void OnEnterKeyPressed() => _onEnterPressed?.Invoke();

    public void OnDeleteKeyPressed() => _onDeletePressed?.Invoke();

    public void OnPointerDown(PointerEvent e)
    {
        if (_pointerId == NoPointerId)
        {
            PickKey(e);
        }
    }

    public void OnDragBegin(PointerEvent e) => OnDrag(e);

    public void OnDrag(PointerEvent e)
    {
        if (_pointerId == NoPointerId)
        {
            PickKey(e);
        }
        else if (e.PointerId == _pointerId && IsMulti)
        {
            _hoverLetter = Hover.HighlightMultiLetter(e.Position);
            if (_hoverLetter.Length == 0)
            {
                LetGo();
                PickKey(e);
            }
        }
        else if (e.PointerId == _pointerId && FindKey(e.Position) is { } key && key != _curDownKey)
        {
            Hold(key);
        }
    }

    public void OnDragEnd(PointerEvent e)
    {
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (e.PointerId == _pointerId)
        {
            string letter = _hoverLetter;
            LetGo();
            _onLetterPressed?.Invoke(letter);
        }
    }

    protected override void OnDisable() => LetGo();

    private LetrixKeyboardButton? FindKey(Vector2 place) => LetterKeys.FirstOrDefault(key => key.Transform.Contains(place));

    private void PickKey(PointerEvent e)
    {
        if (FindKey(e.Position) is { } key)
        {
            _pointerId = e.PointerId;
            Hold(key);
        }
    }

    private void Hold(LetrixKeyboardButton key)
    {
        _curDownKey = key;
        _hoverLetter = key.Letter;
        Hover.SetVisible(true);
        if (_subLetters.TryGetValue(key.Letter, out var letters))
        {
            Hover.SetMultiLetterMode(letters, key.Letter);
        }
        else
        {
            Hover.SetSingleLetterMode(key.Letter);
        }

        Hover.PlaceOnKey(key);
    }

    private void LetGo()
    {
        (_pointerId, _curDownKey, _hoverLetter) = (NoPointerId, null, "");
        Hover.SetVisible(false);
    }
}
