using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A wheel that can be spun repeatedly. The player holds one prize at a time, and claims the last one. Each spin except the first, and the claim,
/// costs a video, or gems if there is none.
/// </summary>
public sealed class InfinitePrizeWheelDialog : PrizeWheelDialog
{
    private const int SpinCost = 20;
    private const int SpinsToJackpot = 10;

    /// <summary>"default" without a prize, "claim" with one.</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>The buttons for paying with a video, and with gems.</summary>
    public List<SceneObject> RvButtons = [];
    public List<SceneObject> CoinButtons = [];

    private PrizeWheelItem? _held;
    private int _spins;

    /// <summary>The payment that the buttons show. If the video becomes unavailable meanwhile, gems aren't taken instead.</summary>
    private bool _isByAdvert;

    private static PlayerCommand Price => GrantResourceCommand.Create(KnownETs.Gems, -SpinCost, Source, null);

    protected override void Show()
    {
        base.Show();
        Refresh();
    }

    private void Refresh()
    {
        if (IsClosed)
        {
            return;
        }

        _isByAdvert = SpawnRewardedVideo.CanWatchAny;
        RvButtons.ForEach(button => button.SetActive(_isByAdvert));
        CoinButtons.ForEach(button => button.SetActive(!_isByAdvert));
        StateSwitch.SetState(_held is null ? "default" : "claim");
    }

    /// <summary>The first spin is free.</summary>
    private Task OnFreeSpinClicked() => _held is null ? Alone(() => Spin([])) : Task.CompletedTask;

    private Task OnSpinClicked() => Alone(async () =>
    {
        if (await Pay() is { } price)
        {
            await Spin(price);
        }
    });

    private Task OnClaimClicked() => Alone(async () =>
    {
        if (_held is not { } held || await Pay() is not { } price)
        {
            return;
        }

        _held = null;
        var results = await PlayerCommand.EnqueueTogether([RewardGrantsCommand.Create([held.Grant], GrantContextType.Roulette), .. price, .. GetRest()]);
        await WhileOpen(held.ChestType.Length == 0
            ? IAPCelebrationDialog.Display(results[0].Given, isSystemDialog: true)
            : ChestOverlayDialog.Display(held.ChestType, results[0].Given, systemDialog: true));
        Close();
    });

    private async Task Spin(PlayerCommand[] price)
    {
        _spins++;
        int jackpot = _spins % SpinsToJackpot == 0 ? PrizeWheel.MostCoins : 0;
        var force = jackpot > 0 ? new Grant { GrantSubjectId = KnownETs.Gems, GrantAmount = jackpot } : null;
        _held = await PrizeWheel.Spin(async () =>
        {
            await PlayerCommand.EnqueueTogether([SpinPrizeWheelCommand.Create(Parameters.PrizeWheelEtid, payAs: null, force, avoid: _held?.Grant), .. price]);
            return true;
        }) ?? _held;
        Refresh();
    }

    /// <summary>Returns the commands to run together with the thing that was paid for, or null if the player didn't pay.</summary>
    private async Task<PlayerCommand[]?> Pay()
    {
        if (_isByAdvert)
        {
            bool isWatched = await SpawnRewardedVideo.WatchAny(Source, Source, 1);
            DidSpin |= isWatched;
            Refresh();
            return isWatched ? [] : null;
        }

        if (GameState.Player.GetGems(GameTime.Now) < SpinCost)
        {
            await AlertDialog.Display(Loc.alize("oor_header"), Loc.alize("oor_body"), systemLayer: true);
            return null;
        }

        DidSpin = true;
        return [Price];
    }
}
