using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows which of the three piggy banks the player has, and whether it is full.</summary>
public sealed class PiggyBankStateSwitch : Component
{
    /// <summary>The states "1", "2" and "3", each also with the suffix "_full".</summary>
    public StateSwitch StateSwitch = null!;

    private Player? _player;

    /// <summary>Raised when gems were added to the bank or it was emptied.</summary>
    public event Action? Changed;

    /// <summary>True to keep showing the opened bank until its animation has finished.</summary>
    public bool IsHeld { get; set; }

    public void Render()
    {
        var bank = ServiceLocator.PiggyBank;
        if (!IsHeld)
        {
            StateSwitch.SetState($"{bank.GetTier()}{(bank.IsFull ? "_full" : "")}");
        }
    }

    /// <summary>Disabled in layout previews, where there is no player.</summary>
    protected override void Awake() => Enabled = GameApp.CurrentOrNull is not null;

    protected override void Start()
    {
        _player = GameState.Player;
        _player.Subscribe(PiggyBankFilledModelEvent.Case, OnChanged);
        _player.Subscribe(PiggyBankResetModelEvent.Case, OnChanged);
        Render();
    }

    protected override void OnDestroy()
    {
        _player?.Unsubscribe(PiggyBankFilledModelEvent.Case, OnChanged);
        _player?.Unsubscribe(PiggyBankResetModelEvent.Case, OnChanged);
    }

    private void OnChanged(ModelEvent evt)
    {
        Render();
        Changed?.Invoke();
    }
}
