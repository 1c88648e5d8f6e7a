/*
 * Start subscribes to the player's command events and fills the label, and each event then reads
 * the amount again, while subclasses supply the resource and the label.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the player's amount of one resource. Updates after every command.</summary>
public abstract class AmountWidget(int resourceEtid) : Component
{
    private Player? _player;

    protected abstract TextLabel? Label { get; }

    protected override void Start()
    {
        _player = GameState.Player;
        _player.Subscribe(CommandProcessedModelEvent.Case, OnCommandProcessed);
        Refresh();
    }

    /// <summary>
    /// Unsubscribes from the same player that Start stored, even if GameState.Player has changed
    /// since.
    /// </summary>
    protected override void OnDestroy() => _player?.Unsubscribe(CommandProcessedModelEvent.Case, OnCommandProcessed);

    private void OnCommandProcessed(ModelEvent evt) => Refresh();

    private void Refresh() =>
        Label.SafeSetText(GameState.Player.GetResourceValue(resourceEtid, GameTime.Now, includeExpiring: true).ToString(LocaleUtils.Culture));
}
