using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A throw without points: it tells what is lost, and offers to take the throw back.</summary>
public sealed class ZomperPanel : Component
{
    private const string Source = "undo_powerup";
    private const string VideoSource = "undo_zomper";
    private const float TitleSeconds = 0.9f;
    private const float ReadingSeconds = 1.6f;

    public RectTransform Title = null!;

    /// <summary>Names the player whose turn is over, where that is the opponent.</summary>
    public SceneObject Opponent = null!;

    public TextLabel OpponentLabel = null!;
    public RectTransform Box = null!;
    public TextLabel PointsLostLabel = null!;
    public SceneObject LeaguePointsLost = null!;
    public TextLabel LeaguePointsLostLabel = null!;

    /// <summary>The ways on. In the first match there is only one, and it is free.</summary>
    public StateSwitch State = null!;

    public SceneObject FreeUndoButton = null!;

    /// <summary>What pays for the way back.</summary>
    public StateSwitch CostState = null!;

    public TextLabel CostLabel = null!;
    public TextLabel AmountLabel = null!;
    public TextLabel ExpiringLabel = null!;

    /// <summary>Where a video may pay: "active", "cooldown" when today's are used up, else nothing.</summary>
    public StateSwitch VideoState = null!;

    public SceneObject VideosLeft = null!;
    public TextLabel VideosLeftLabel = null!;
    public TextLabel NextVideoLabel = null!;

    private TaskCompletionSource<PlayerCommand[]?>? _answer;
    private Func<(int Cost, bool CanRv)> _getPrice = () => default;
    private bool _isFree;

    /// <summary>An undo that the player owns, which goes before gems, or a price in gems.</summary>
    private readonly ShownTerms<(bool IsOwned, int Gems)> _terms;

    public ZomperPanel() => _terms = new(() => OwnedUndos > 0 ? (true, 0) : (false, _getPrice().Cost), _ => ShowPayment());

    public bool IsShown => SceneObject.IsWanted();

    private static int OwnedUndos => GameState.Player.GetResourceValue(KnownETs.ResourceUndoPowerUp, GameTime.Now, includeExpiring: true);

    /// <summary>Tells of the bust. Ends when the word stands still.</summary>
    /// <param name="opponentText">What to say of an opponent's bust.</param>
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

    /// <summary>Waits until the player has decided, however long that takes.</summary>
    /// <param name="loss">What the bust costs, in words.</param>
    /// <param name="cups">What it would have brought in the league.</param>
    /// <param name="isFree">The throw can only be taken back, and that costs nothing.</param>
    /// <param name="getPrice">What taking it back costs in gems, and whether a video may pay instead.</param>
    /// <returns>The commands that pay for taking the throw back, if any are needed; null when it stands, or when the panel was closed.</returns>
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

    /// <summary>Takes the panel away; who still waits for an answer hears a no.</summary>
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

    /// <summary>Large turns can be saved by a video. In one variant of an experiment all can, but only some a day.</summary>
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
        // A second tap finds no question any more, and pays nothing.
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
                // An undo can be bought there, too.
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
