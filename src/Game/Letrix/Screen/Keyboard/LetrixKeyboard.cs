using Studio.Engine;

namespace Studio.Game;

/// <summary>Types letters when the finger is lifted, so that it can first slide to the right key.</summary>
public abstract partial class LetrixKeyboard : Component
{
    private static readonly Logger _log = Logger.For<LetrixKeyboard>();

    /// <summary>The keys in reading order, in the format of <see cref="LetrixKeyboardLetters"/>.</summary>
    public string KeyboardLetters = "";

    public LetrixKeyboardHover Hover = null!;
    public KeyboardButton DeleteKey = null!;
    public KeyboardButton EnterKey = null!;

    private readonly Dictionary<string, List<string>> _subLetters = [];
    private readonly Dictionary<string, LetrixKeyboardButton> _keyButtons = [];
    private readonly Dictionary<string, LetrixLetterState> _letterStates = [];
    private Action<string>? _onLetterPressed;
    private Action? _onDeletePressed;
    private Action? _onEnterPressed;

    public List<LetrixKeyboardButton> LetterKeys { get; } = [];

    /// <summary>All letters that can be typed, in the order of the keys. A key's label is repeated among the letters that it offers.</summary>
    public List<string> AllLetters { get; } = [];

    public void Init(Action<string>? onLetter, Action? onDelete, Action? onEnter)
    {
        (_onLetterPressed, _onDeletePressed, _onEnterPressed) = (onLetter, onDelete, onEnter);
        _subLetters.Clear();
        _keyButtons.Clear();
        _letterStates.Clear();
        AllLetters.Clear();
        var letters = ReadLetters(KeyboardLetters.ToLowerInvariant());
        if (letters.Count > LetterKeys.Count)
        {
            _log.Error("Could not create keyboard, ran out of KeyboardButton keys");
        }

        foreach (var (key, all) in LetterKeys.Zip(letters))
        {
            key.Init(all[0], hasSubLetters: all.Count > 1);
            _keyButtons[all[0]] = key;
            AllLetters.AddRange(all);
            if (all.Count > 1)
            {
                _subLetters[all[0]] = all[1..];
            }
        }

        DeleteKey.Init(OnPressed);
        EnterKey.Init(OnPressed);
        LetGo();
    }

    public void ResetLetterStates()
    {
        _letterStates.Clear();
        foreach (var key in LetterKeys)
        {
            key.SetLetterState(LetrixLetterState.Default);
            key.SetSubLetterState(LetrixLetterState.Default);
        }
    }

    /// <summary>Colours the keys by what is known about their letters.</summary>
    public void UpdateLetterStates(IReadOnlyDictionary<string, LetrixLetterState> states)
    {
        foreach (var (letter, state) in states)
        {
            _letterStates[letter] = state;
        }

        foreach (var (letter, key) in _keyButtons)
        {
            if (_letterStates.TryGetValue(letter, out var state))
            {
                key.SetLetterState(state);
            }

            if (_subLetters.TryGetValue(letter, out var others))
            {
                // The label already shows the state of the key's own letter.
                key.SetSubLetterState(others.Where(other => other != letter).Select(other => _letterStates.GetValueOrDefault(other)).Max());
            }
        }
    }

    /// <summary>Animates the key of a letter that was typed on another keyboard.</summary>
    public void PlayTyped(string letter) => FindKey(letter)?.PlayTyped();

    /// <summary>Animates the key of a letter about which a power-up has revealed something.</summary>
    public void PlayFound(string letter) => FindKey(letter)?.PlayFound();

    public void OnPressed(KeyboardButton key)
    {
        switch (key.KeyType)
        {
            case KeyboardButton.KeyboardKeyType.Delete:
                _onDeletePressed?.Invoke();
                break;
            case KeyboardButton.KeyboardKeyType.Enter:
                _onEnterPressed?.Invoke();
                break;
        }
    }

    private LetrixKeyboardButton? FindKey(string letter) =>
        _keyButtons.GetValueOrDefault(letter) ?? _keyButtons.GetValueOrDefault(_subLetters.FirstOrDefault(entry => entry.Value.Contains(letter)).Key ?? "");

    /// <summary>Returns the letters of each key: its label, then the letters that it offers.</summary>
    private static List<List<string>> ReadLetters(string layout)
    {
        var keys = new List<List<string>>();
        List<string>? group = null;
        foreach (char c in layout)
        {
            switch (c)
            {
                case '[':
                    if (group is not null)
                    {
                        _log.Error("Unexpected '[' character");
                    }

                    group = [];
                    break;
                case ']':
                    if (group is not { Count: > 0 })
                    {
                        _log.Error(group is null ? "Unexpected ']' character" : "Empty [] ???");
                    }
                    else
                    {
                        keys.Add(group);
                    }

                    group = null;
                    break;
                default:
                    if (group is null)
                    {
                        keys.Add([c.ToString()]);
                    }
                    else
                    {
                        group.Add(c.ToString());
                    }

                    break;
            }
        }

        return keys;
    }
}
