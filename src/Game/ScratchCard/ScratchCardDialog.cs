/*
 * Runs a scratch card from drawing the prize to sending it off. Show draws the prize and lays out
 * the tiles under a locked cover. OnScratchCardButtonClick plays the video, claims that same prize
 * and only then unlocks the cover. From there, enough rubbing or the back key leads to Complete,
 * which reveals the winning tiles and closes the dialog.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A card with prizes under a cover, unlocked by a video. The prize is granted at that moment. Rubbing reveals it, and then it flies into its purse.
/// </summary>
public sealed class ScratchCardDialog : BaseDialog<ScratchCardDialogDialogParams>
{
    private const string Source = "scratch_card";
    private const double WonSeconds = 2;
    private const double SoundSeconds = 0.14;

    /// <summary>
    /// The share of the cover's cells that must be wiped to reveal the prize: of 100 cells, 98.
    /// </summary>
    public float ScratchCardCompleteProgress = 0.98f;
    public ScratchCover Cover = null!;

    /// <summary>Emitted at the finger's position.</summary>
    public Particles Dust = null!;
    public SceneObject GridContainer = null!;
    public SceneObject CloseButton = null!;
    public SceneObject ClaimButton = null!;

    /// <summary>Asks the player to rub until the prize is revealed.</summary>
    public SceneObject Hint = null!;
    public Particles Burst = null!;

    private readonly List<ScratchCardItemUI> _winners = [];
    private ScratchCardReward _winningReward = null!;
    private bool _isCompleted;
    private double _nextSound;

    /// <summary>Completes when the card has closed.</summary>
    public static Task<bool> Display(int entityTemplateId) => new ScratchCardDialogDialogParams { EntityTemplateId = entityTemplateId }.Open();

    /// <summary>The back key closes a locked card. Once it is unlocked, it skips to the prize.</summary>
    public override void OnEscapePressed()
    {
        // While the video or the claim is running, the cover is locked and the close button
        // hidden, so neither branch applies and the key does nothing.
        if (Cover.IsLocked && CloseButton.ActiveSelf)
        {
            Close();
        }
        else if (!Cover.IsLocked)
        {
            Complete().WrapErrors();
        }
    }

    protected override void Show()
    {
        var card = ET.Get(Parameters.EntityTemplateId)!.Components.ScratchCard;
        _winningReward = ScratchCardComponent.ChooseWinningPrize(GameState.Player, card.Rewards);
        var tiles = card.GetScratchCardRewardsDisplay(_winningReward);
        // The winning tiles come first in the list, so without this they would be created next to
        // each other.
        tiles.Shuffle();
        foreach (var reward in tiles)
        {
            var tile = ServiceLocator.AssetManager.CreatePart<ScratchCardItemUI>(reward.RewardPrefab, GridContainer);
            tile?.Setup(reward);
            if (tile is not null && ReferenceEquals(reward, _winningReward))
            {
                _winners.Add(tile);
            }
        }

        Hint.SetActive(false);
        Cover.Scratched += OnScratchingProgress;
    }

    private async Task OnScratchCardButtonClick()
    {
        if (IsClosed)
        {
            return;
        }

        CloseButton.SetActive(false);
        if (!await SpawnRewardedVideo.Watch(Source))
        {
            CloseButton.SafeSetActive(true);
            return;
        }

        ClaimButton.SafeSetActive(false);
        // Awaited before unlocking, so that Flight holds the granted prize by the time Complete
        // sends it.
        Parameters.Flight.Add((await ClaimScratchCardCommand.Create(_winningReward.Grant).Enqueue()).Given);
        if (!IsClosed)
        {
            Hint.SetActive(true);
            Cover.IsLocked = false;
        }
    }

    private void OnScratchingProgress(float progress, Vector2 place)
    {
        Dust.Transform.Position = new(place, 0);
        // Limits how often the clip and the dust restart: after a sound at 1.00 s, a stroke at
        // 1.10 s stays silent and one at 1.15 s plays again.
        if (App.Clock.RealTime >= _nextSound)
        {
            _nextSound = App.Clock.RealTime + SoundSeconds;
            ServiceLocator.Sound.PlayClip("Scratch");
            Dust.Play();
        }

        if (progress >= ScratchCardCompleteProgress)
        {
            Complete().WrapErrors();
        }
    }

    private async Task Complete()
    {
        if (_isCompleted)
        {
            return;
        }

        // Set before the first await, because the back key can call this method again during the
        // wait.
        _isCompleted = true;
        Cover.IsTouchable = false;
        Hint.SetActive(false);
        Cover.SceneObject.GetOrAddComponent<CanvasGroup>().FadeTo(0, 0.3f);
        _winners.ForEach(tile => tile.ShowWinningVisuals());
        Burst.Play();
        ServiceLocator.Sound.PlayClip("CollectionLevelReward");
        await Wait(WonSeconds);
        await WhileOpen(Parameters.Flight.SendAll(_winners));
        Close();
    }
}
