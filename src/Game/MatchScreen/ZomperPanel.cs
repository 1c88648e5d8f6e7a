using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shown after a bust: says what the player loses, and offers to undo the roll.</summary>
public sealed class ZomperPanel : Component
{
    private const string Source = "undo_powerup";
    private const string VideoSource = "undo_zomper";
    private const float TitleSeconds = 0.9f;
    private const float ReadingSeconds = 1.6f;

    public RectTransform Title = null!;

    /// <summary>Shows the opponent's name if the bust is the opponent's.</summary>
    public SceneObject Opponent = null!;

    public TextLabel OpponentLabel = null!;
    public RectTransform Box = null!;
    public TextLabel PointsLostLabel = null!;
    public SceneObject LeaguePointsLost = null!;
    public TextLabel LeaguePointsLostLabel = null!;

    /// <summary>The available choices. In the first match, the only one is a free undo.</summary>
    public StateSwitch State = null!;

    public SceneObject FreeUndoButton = null!;

    /// <summary>How the undo is paid for.</summary>
    public StateSwitch CostState = null!;

    public TextLabel CostLabel = null!;
    public TextLabel AmountLabel = null!;
    public TextLabel ExpiringLabel = null!;

    /// <summary>State of the video offer: "active", "cooldown" if today's videos are used up, or empty if there is no offer.</summary>
    public StateSwitch VideoState = null!;

    public SceneObject VideosLeft = null!;
    public TextLabel VideosLeftLabel = null!;
    public TextLabel NextVideoLabel = null!;

    private TaskCompletionSource<PlayerCommand[]?>? _answer;
    private Func<(int Cost, bool CanRv)> _getPrice = () => default;
    private bool _isFree;

    /// <summary>The payment that is shown: an undo that the player owns, which is used first, or a price in gems.</summary>
    private readonly ShownTerms<(bool IsOwned, int Gems)> _terms;

    public ZomperPanel() => _terms = new(() => OwnedUndos > 0 ? (true, 0) : (false, _getPrice().Cost), _ => ShowPayment());

    public bool IsShown => SceneObject.IsWanted();

    private static int OwnedUndos => GameState.Player.GetResourceValue(KnownETs.ResourceUndoPowerUp, GameTime.Now, includeExpiring: true);

    /// <summary>Announces the bust. Completes when the title can be read.</summary>
    /// <param name="opponentText">The text for an opponent's bust; empty for the player's own.</param>
    public async Task Play(string opponentText = "")
    {
        Opponent.SetActive(opponentText.Length > 0);
        OpponentLabel.Text = opponentText;
        Box.SceneObject.SetActive(false);
        SceneObject.FadeActive(true);
        ServiceLocator.Sound.PlayClip("Buzzer");
        Title.KillTweens();
        Title.LocalScale = new Vector3(0.2f);
        Title.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
        await App.Waits.Seconds(opponentText.Length > 0 ? ReadingSeconds : TitleSeconds);
    }

    /// <summary>Asks the player whether to undo the roll, and waits for the decision without a time limit.</summary>
    /// <param name="loss">A text that says what the player loses.</param>
    /// <param name="cups">The league cups that are lost.</param>
    /// <param name="isFree">True if the roll must be undone, at no cost.</param>
    /// <param name="getPrice">Returns the price in gems, and whether the player can watch a video instead.</param>
    /// <returns>The commands that pay for the undo, which may be none; null if the player accepts the bust or the panel was closed.</returns>
    public Task<PlayerCommand[]?> Ask(string loss, int cups, bool isFree, Func<(int Cost, bool CanRv)> getPrice)
    {
        (_isFree, _getPrice) = (isFree, getPrice);
        PointsLostLabel.Text = loss;
        LeaguePointsLost.SetActive(cups > 0);
        LeaguePointsLostLabel.Text = Loc.alize("zomper_league_points_lost", "points", StringUtils.FormatNumber(cups));
        State.SetState(isFree ? "ftue" : "default");
        UpdateZomperUndo();
        Box.SceneObject.SetActive(true);
        Box.LocalScale = new Vector3(0.6f);
        Box.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
        _answer = new TaskCompletionSource<PlayerCommand[]?>();
        return _answer.Task;
    }

    /// <summary>Closes the panel. If a question is still open, it is answered as if the player had accepted the bust.</summary>
    public void Close()
    {
        Answer(null);
        SceneObject.FadeActive(false);
    }

    private void UpdateZomperUndo() => _terms.Draw();

    private void ShowPayment()
    {
        int expiring = GameState.Player.GetExpiringResourceValue(KnownETs.ResourceUndoPowerUp, GameTime.Now, out _, out var lastExpiration);
        CostState.SetState(expiring > 0 ? "resource_expiring" : OwnedUndos > 0 ? "resource" : "cost");
        if (expiring > 0)
        {
            Countdown.Begin(ExpiringLabel, lastExpiration, UpdateZomperUndo);
        }

        var (cost, canRv) = _getPrice();
        CostLabel.Text = StringUtils.FormatNumber(cost);
        AmountLabel.Text = Loc.alize("power_up_free", "num", StringUtils.FormatNumber(OwnedUndos));
        UpdateVideo(canRv);
    }

    /// <summary>
    /// High-scoring turns can be saved by watching a video. In one variant of an experiment, all turns can, but only a few times a day.
    /// </summary>
    private void UpdateVideo(bool canRv)
    {
        bool isLimited = GameState.Player.GetExperimentVariant(ExperimentNames.UndoZomperRv, 0) == 1;
        bool isOffered = !_isFree && (isLimited || canRv) && ServiceLocator.Ads.IsRewardedVideoAvailable();
        var allowance = GameState.Player.GetZomperUndoState(create: false);
        int left = allowance.GetRvsLeft();
        var next = isOffered && isLimited && left <= 0 ? allowance.RvsResetAt?.ToDateTime() : null;
        VideoState.SetState(!isOffered ? "" : next is null ? "active" : "cooldown");
        if (next is not null)
        {
            Countdown.Begin(NextVideoLabel, next.Value, UpdateZomperUndo);
        }

        VideosLeft.SetActive(isLimited);
        VideosLeftLabel.Text = StringUtils.FormatNumber(left);
    }

    private void OnAcceptClicked() => Answer(null);

    private async Task OnUndoClicked()
    {
        // A second tap is ignored and costs nothing, because the question has already been answered.
        if (_answer is null)
        {
            return;
        }

        if (_isFree)
        {
            Answer([]);
        }
        else if (_terms.Hold(out var terms))
        {
            if (terms.IsOwned)
            {
                Answer([GrantResourceCommand.Create(KnownETs.ResourceUndoPowerUp, -1, Source, null)]);
            }
            else if (GameState.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, includeExpiring: true) >= terms.Gems)
            {
                Answer([GrantResourceCommand.Create(KnownETs.Gems, -terms.Gems, Source, null)]);
            }
            else
            {
                // The player can also buy undos in the shop.
                await ShopDialog.Display(ShoppingContext.Coins, Source);
                if (!IsDestroyed && _answer is not null)
                {
                    UpdateZomperUndo();
                }
            }
        }
    }

    private async Task OnVideoClicked()
    {
        var question = _answer;
        if (question is not null
            && await SpawnRewardedVideo.Watch(VideoSource)
            && question == _answer)
        {
            Answer([ZomperUndoRvUsedCommand.Create()]);
        }
    }

    private void Answer(PlayerCommand[]? payment)
    {
        var answer = _answer;
        _answer = null;
        answer?.TrySetResult(payment);
    }
}
