/*
 * Draws the button from the player's resources and redraws it when they change while it is
 * enabled. Setup and OnEnable both go through Follow, which renews the subscription and calls
 * Refresh; OnDisable ends it.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A button that uses a power-up. It shows how many the player owns, or the price.</summary>
public sealed class PowerUpButton : Component
{
    public StateSwitch CostStateSwitch = null!;
    public List<TextLabel> FreeLabel = [];
    public TextLabel CostLabel = null!;
    public TextLabel LimitedTimeLabel = null!;

    [TemplateField] private int _resourceEtid;
    [TemplateField] private Action<int>? _onActivatePowerUp;
    private Player? _player;

    /// <param name="onActivatePowerUp">Called with the power-up's template id when the button is tapped.</param>
    public void Setup(int resourceEtid, Action<int> onActivatePowerUp)
    {
        (_resourceEtid, _onActivatePowerUp) = (resourceEtid, onActivatePowerUp);
        Follow();
    }

    public void Refresh()
    {
        var player = GameState.Player;
        int owned = player.GetResourceValue(_resourceEtid, GameTime.Now, includeExpiring: true);
        int expiring = player.GetExpiringResourceValue(_resourceEtid, GameTime.Now, out var firstExpiration, out _);
        // With 3 owned, 1 of them expiring, the state is "limited"; with none expiring it is
        // "free", and with 0 owned it is "cost".
        CostStateSwitch.SetState(owned < 1 ? "cost" : expiring > 0 ? "limited" : "free");
        CostLabel.Text = StringUtils.FormatNumber(player.GetPremiumPrice(_resourceEtid, 1, GameTime.Now));
        FreeLabel.SafeSetText(Loc.alize("power_up_free", "num", StringUtils.FormatNumber(owned)));
        if (owned > 0 && expiring > 0)
        {
            Countdown.Begin(LimitedTimeLabel, firstExpiration, Refresh);
        }
    }

    protected override void OnEnable()
    {
        // The id is still 0 if the button is enabled before Setup, which then calls Follow itself.
        if (_resourceEtid != 0)
        {
            Follow();
        }
    }

    protected override void OnDisable() => _player?.Unsubscribe(ResourceChangedModelEvent.Case, OnResourceChanged);

    private void Follow()
    {
        // Drops the earlier subscription first, so that Setup after OnEnable doesn't leave two,
        // and a replaced player isn't followed any longer.
        OnDisable();
        if (IsActiveAndEnabled)
        {
            _player = GameState.Player;
            _player.Subscribe(ResourceChangedModelEvent.Case, OnResourceChanged);
        }

        // Also needed while inactive, when only the subscription is left to OnEnable.
        Refresh();
    }

    private void OnResourceChanged(ModelEvent evt) => Refresh();

    private void OnClicked() => _onActivatePowerUp?.Invoke(_resourceEtid);
}
