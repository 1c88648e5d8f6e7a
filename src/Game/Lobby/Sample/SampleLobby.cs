/*
 * Runs a lobby with fixed starting sums, keeping its counter in a field and reading no game state.
 * Awake fills the purses and chooses the home tab, then the handlers react to taps. Those that
 * open a screen pass its name to ShowDialog, which waits for the dialog and pays coins if its
 * result is true. Payments end in SendCoins, which lets the coins start at a given control.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The first screen until the game itself starts: a lobby that shows what the game will feel like.</summary>
public sealed class SampleLobby : Component
{
    private const int CoinsPerPlay = 50;
    private const int Home = 2;

    public Purse Coins = null!;
    public Purse Gems = null!;
    public SceneObject BellBadge = null!;
    public ProgressBar BannerProgress = null!;
    public Button PlayButton = null!;
    public RectTransform Die = null!;
    public TabItem[] Tabs = [];

    private int _dug = 31;
    private float _dieAngle;

    protected override void Awake()
    {
        Coins.JumpTo(12450);
        Gems.JumpTo(385);
        _dieAngle = Die.Rotation;
        Tabs[Home].Choose(true, moves: false);
        App.Audio.PlaySong(SoundManager.BGM_Main);
    }

    private void OnPlay()
    {
        // Jumps one full turn ahead, then turns back to the angle read in Awake. Using that angle
        // rather than the current one keeps repeated taps from shifting where the die rests.
        Die.Rotation = _dieAngle + 360;
        Die.TurnRoundTo(_dieAngle, 0.7f).Ease(Ease.OutBack);
        SendCoins(PlayButton.Transform, CoinsPerPlay);
    }

    private void OnAddCoins() => SendCoins(Tabs[0].Transform, 100);

    private Task OnAddGems() => ShowDialog("Offer");

    private void OnBell() => BellBadge.SetActive(false);

    private void OnBanner()
    {
        // From 31 the count goes 36, 41, 46, then 50 because 51 is capped; the next tap starts
        // again at 5.
        _dug = _dug >= 50 ? 5 : Math.Min(50, _dug + 5);
        BannerProgress.Value = _dug / 50f;
        BannerProgress.Label!.Text = $"{_dug} / 50";
    }

    private Task OnInvite() => ShowDialog("Dialog");

    private Task OnSettings() => ShowDialog("Dialog");

    /// <summary>What was won is won, however the player goes on.</summary>
    private async Task OnWheel()
    {
        await new SampleDialogParams("Reward").Open();
        GiveCoins();
    }

    private Task OnCard() => ShowDialog("Dialog");

    private async Task OnTab(int index)
    {
        ChooseTab(index);
        // These two tabs open a dialog, and closing it chooses the home tab again.
        if (index is 1 or 4)
        {
            await ShowDialog(index == 1 ? "FullScreen" : "List");
            ChooseTab(Home);
        }
    }

    private void ChooseTab(int index)
    {
        for (int i = 0; i < Tabs.Length; i++)
        {
            Tabs[i].Choose(i == index);
        }
    }

    private void SendCoins(RectTransform from, int amount) => Coins.Receive(from, amount).WrapErrors();

    private async Task ShowDialog(string name)
    {
        if (await new SampleDialogParams(name).Open())
        {
            GiveCoins();
        }
    }

    private void GiveCoins()
    {
        // The lobby can be destroyed while a dialog is awaited, and its purse must not be used
        // then.
        if (!IsDestroyed)
        {
            SendCoins(PlayButton.Transform, CoinsPerPlay);
        }
    }
}
