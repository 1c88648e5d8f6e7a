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
        Die.Rotation = _dieAngle + 360;
        Die.TurnRoundTo(_dieAngle, 0.7f).Ease(Ease.OutBack);
        SendCoins(PlayButton.Transform, CoinsPerPlay);
    }

    private void OnAddCoins() => SendCoins(Tabs[0].Transform, 100);

    private void OnAddGems() => ShowDialog("Offer");

    private void OnBell() => BellBadge.SetActive(false);

    private void OnBanner()
    {
        _dug = _dug >= 50 ? 5 : Math.Min(50, _dug + 5);
        BannerProgress.Value = _dug / 50f;
        BannerProgress.Label!.Text = $"{_dug} / 50";
    }

    private void OnInvite() => ShowDialog("Dialog");

    private void OnSettings() => ShowDialog("Dialog");

    /// <summary>What was won is won, however the player goes on.</summary>
    private void OnWheel() => App.Layouts.Create<SampleDialog>("UI/Sample/Reward").Closing += GiveCoins;

    private void OnCard() => ShowDialog("Dialog");

    private void OnTab(int index)
    {
        ChooseTab(index);
        if (index is 1 or 4)
        {
            ShowDialog(index == 1 ? "FullScreen" : "List").Closing += () => ChooseTab(Home);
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

    private SampleDialog ShowDialog(string name)
    {
        var dialog = App.Layouts.Create<SampleDialog>("UI/Sample/" + name);
        dialog.Taken += GiveCoins;
        return dialog;
    }

    private void GiveCoins() => SendCoins(PlayButton.Transform, CoinsPerPlay);
}
