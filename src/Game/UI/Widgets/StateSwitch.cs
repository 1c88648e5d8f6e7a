using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows one of several named looks. In a layout each is a record:
/// <c>&lt;Record in="Objects" name="won" objects="Cup, Confetti"/&gt;</c>.
/// </summary>
public sealed partial class StateSwitch : Component
{
    private static readonly Logger _log = Logger.For<StateSwitch>();

    /// <summary>The experiment whose variant is the state, applied each time the object is switched on.</summary>
    public string ExperimentName = "";

    /// <summary>
    /// Only the objects of the current state are shown. Off: each state hides or shows its own in turn, so the last one decides on
    /// what several share.
    /// </summary>
    public bool SetOnlyActive = true;

    public List<StateSwitchObjects> Objects = [];

    /// <summary>The state that shows until code sets one.</summary>
    public string First = "";

    [TemplateField] private string? _state;

    /// <summary>Applies a state that is not the one set last.</summary>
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

    /// <summary>Shows a state at once, whatever was set before. Without a name nothing shows.</summary>
    public void SetState(string? state)
    {
        if (!string.IsNullOrEmpty(state) && !HasState(state))
        {
            _log.Warn($"{Path} has no state '{state}'");
        }

        if (_hasFaded)
        {
            // What once faded out would show nothing.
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

        // What stays in sight is not switched off and on again, or it would start anew.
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
