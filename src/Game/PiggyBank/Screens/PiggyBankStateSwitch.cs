using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the player's piggy bank: which of the three it is, and whether it is full.</summary>
public sealed class PiggyBankStateSwitch : Component
{
    /// <summary>"1", "2" and "3", each also with "_full".</summary>
    public StateSwitch StateSwitch = null!;

    private Player? _player;

    /// <summary>Tells that something came into the bank, or that it was emptied.</summary>
    public event Action? Changed;

    /// <summary>The bank that is being opened stays in sight until it has burst.</summary>
    public bool IsHeld { get; set; }

    public void Render()
    {
        var bank = ServiceLocator.PiggyBank;
        if (!IsHeld)
        {
            StateSwitch.SetState($"{bank.GetTier()}{(bank.IsFull ? "_full" : "")}");
        }
    }

    /// <summary>A layout that is only looked at shows no player's things.</summary>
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
