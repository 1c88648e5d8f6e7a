using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the buttons of active limited-time offers on a screen, in order of priority.</summary>
public sealed class LTOHUD : Component
{
    /// <summary>The layout of the button for offers without their own.</summary>
    public const string DefaultButton = "UI/Offers/LTOHUDButton";

    public List<LayoutGroup> EventLayoutGroups = [];

    /// <summary>True to show all offers in the first group.</summary>
    public bool AllInFirstGroup;

    /// <summary>The maximum number of offers in the first group if <see cref="AllInFirstGroup"/> is set.</summary>
    public int MaxOffers = 1;

    private readonly Dictionary<int, SceneObject> _buttons = [];
    private Player? _player;
    private bool _ltoEnabled;
    private int _renders;

    /// <summary>The displayed buttons by offer id.</summary>
    public IReadOnlyDictionary<int, SceneObject> CurrentLTOButtons => _buttons;

    private int MaxButtons => AllInFirstGroup ? MaxOffers : EventLayoutGroups.Count;

    /// <summary>
    /// Updates the buttons, and keeps those of offers that are still active. If called again while loading, only the last call takes effect.
    /// </summary>
    public async Task Render()
    {
        int render = ++_renders;
        var offers = ServiceLocator.LTO.GetActiveLtos(sorted: true).Take(MaxButtons).ToList();
        foreach (int etid in _buttons.Keys.Except(offers.Select(et => et.EntityTemplateId)).ToList())
        {
            _buttons[etid].Destroy();
            _buttons.Remove(etid);
        }

        foreach (var et in offers.Where(et => !_buttons.ContainsKey(et.EntityTemplateId)))
        {
            var button = await Build(et);
            if (button is null)
            {
                continue;
            }

            if (render != _renders || !this.Exists())
            {
                button.SceneObject.Destroy();
                return;
            }

            _buttons[et.EntityTemplateId] = button.SceneObject;
        }

        for (int i = 0; i < offers.Count; i++)
        {
            if (_buttons.TryGetValue(offers[i].EntityTemplateId, out var button))
            {
                UIUtils.SetParent(button, EventLayoutGroups[AllInFirstGroup ? 0 : i].Container, setOffsets: true);
            }
        }

        UpdateFillerObjects();
    }

    /// <summary>Creates the button of a limited-time offer that the player has. Returns null if its layout contains no button.</summary>
    public static async Task<LTOHUDButton?> Build(EntityTemplate et)
    {
        if (!GameState.Player.LtoState.TryGetValue(et.EntityTemplateId, out var state))
        {
            return null;
        }

        string path = et.Components.Lto.Presentation?.HudPath is { Length: > 0 } own ? own : DefaultButton;
        var made = await ServiceLocator.AssetManager.CreateAsset(path);
        if (made?.GetComponent<LTOHUDButton>() is not { } button)
        {
            made?.Destroy();
            return null;
        }

        button.Init(state);
        return button;
    }

    protected override void Start()
    {
        _player = GameState.Player;
        StartLTOModelEvent.Subscribe(_player, OnUpdateEvent);
        MarkLTOCompleteModelEvent.Subscribe(_player, OnUpdateEvent);
        ConsumablePurchasedModelEvent.Subscribe(_player, OnUpdateEvent);
    }

    protected override void Update()
    {
        if (_ltoEnabled)
        {
            return;
        }

        _ltoEnabled = ServiceLocator.LTO.IsEnabled;
        if (_ltoEnabled)
        {
            Render().WrapErrors();
        }
        else
        {
            UpdateFillerObjects();
        }
    }

    protected override void OnDestroy()
    {
        if (_player is not null)
        {
            StartLTOModelEvent.Unsubscribe(_player, OnUpdateEvent);
            MarkLTOCompleteModelEvent.Unsubscribe(_player, OnUpdateEvent);
            ConsumablePurchasedModelEvent.Unsubscribe(_player, OnUpdateEvent);
        }
    }

    private void OnUpdateEvent(ModelEvent evt) => Render().WrapErrors();

    private void UpdateFillerObjects()
    {
        for (int i = 0; i < EventLayoutGroups.Count; i++)
        {
            if (EventLayoutGroups[i].FillerObject is not { } filler)
            {
                continue;
            }

            bool isFree = i >= _buttons.Count;
            if (isFree)
            {
                UIUtils.SetParent(filler.SceneObject, EventLayoutGroups[i].Container, setOffsets: false);
            }

            filler.SceneObject.SetActive(isFree);
            if (isFree)
            {
                filler.Render();
            }
        }
    }

    /// <summary>A group for the buttons of offers, and the widget to show when it is empty.</summary>
    public sealed class LayoutGroup : ITemplateRecord
    {
        public SceneObject Container = null!;
        public LTOHUDWidget? FillerObject;
    }
}
