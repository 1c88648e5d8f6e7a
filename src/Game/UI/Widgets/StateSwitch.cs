using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows the objects of one of several named states. In a layout, each state is a record: <c>&lt;Record in="Objects" name="won" objects="Cup,
/// Confetti"/&gt;</c>.
/// </summary>
public sealed partial class StateSwitch : Component
{
    private static readonly Logger _log = Logger.For<StateSwitch>();

    /// <summary>The experiment whose variant selects the state each time the object is enabled.</summary>
    public string ExperimentName = "";

    /// <summary>
    /// If true, only the objects of the current state are active. If false, the states are applied in order, so that for an object in several states
    /// the last one decides.
    /// </summary>
    public bool SetOnlyActive = true;

    public List<StateSwitchObjects> Objects = [];

    /// <summary>The initial state.</summary>
    public string First = "";

    [TemplateField] private string? _state;

    /// <summary>The current state. Setting the same state again does nothing.</summary>
    public string? State
    {
        get => _state;
        set
        {
            if (_state != value)
            {
                _state = value;
                SetState(value);
            }
        }
    }

    public bool HasState(string? state) => Objects.Exists(o => o.Name == state);

    /// <summary>Applies a state, even if it is already set. Null or an empty name hides everything.</summary>
    public void SetState(string? state)
    {
        if (!string.IsNullOrEmpty(state) && !HasState(state))
        {
            _log.Warn($"{Path} has no state '{state}'");
        }

        if (_hasFaded)
        {
            // Objects that SetStateFade has faded out would stay invisible.
            Fade(Objects.Find(o => o.Name == state)?.Objects ?? [], true, 0);
        }

        if (!SetOnlyActive)
        {
            foreach (var entry in Objects)
            {
                entry.Objects.SafeSetActive(entry.Name == state);
            }

            return;
        }

        // Objects that stay visible aren't deactivated in between, because that would restart them.
        var shown = Objects.Find(o => o.Name == state)?.Objects ?? [];
        foreach (var entry in Objects)
        {
            foreach (var item in entry.Objects)
            {
                if (!shown.Contains(item))
                {
                    item.SafeSetActive(false);
                }
            }
        }

        shown.SafeSetActive(true);
    }

    protected override void Awake()
    {
        if (_state is null && First.Length > 0)
        {
            State = First;
        }
    }

    protected override void OnEnable()
    {
        if (ExperimentName.Length > 0)
        {
            int variant = GameState.Player.Experiments?.GetVariant(ExperimentName) ?? 0;
            SetState(variant.ToString(CultureInfo.InvariantCulture));
        }
    }
}
