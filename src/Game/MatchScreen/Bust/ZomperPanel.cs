using System.Globalization;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A throw without points: it tells what is lost, and offers to take the throw back.</summary>
public sealed class ZomperPanel : Component
{
    private const string Source = "undo_powerup";
    private const float TitleSeconds = 0.9f;

    public RectTransform Title = null!;
    public RectTransform Box = null!;
    public TextLabel PointsLostLabel = null!;
    public SceneObject LeaguePointsLost = null!;
    public TextLabel LeaguePointsLostLabel = null!;

    /// <summary>In the first match there is only one way on, and it is free.</summary>
    public StateSwitch State = null!;

    public SceneObject FreeUndoButton = null!;

    /// <summary>What pays for the way back.</summary>
    public StateSwitch CostState = null!;

    public TextLabel CostLabel = null!;
    public TextLabel AmountLabel = null!;
    public TextLabel ExpiringLabel = null!;

    private TaskCompletionSource<bool>? _answer;
    private Func<int> _getPrice = () => 0;
    private bool _isFree;
    private DateTime? _expiresAt;

    private static int OwnedUndos => GameState.Player.GetResourceValue(KnownETs.ResourceUndoPowerUp, GameTime.Now, includeExpiring: true);

    /// <summary>Tells of the bust. Ends when the word stands still.</summary>
    public async Task Play()
    {
        Box.SceneObject.SetActive(false);
        SceneObject.SetActive(true);
        ServiceLocator.Sound.PlayClip("Buzzer");
        Title.KillTweens();
        Title.LocalScale = new Vector3(0.2f);
        Title.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
        await App.Waits.Seconds(TitleSeconds);
    }

    /// <summary>Waits until the player has decided, however long that takes.</summary>
    /// <param name="points">What the turn was worth.</param>
    /// <param name="cups">What it would have brought in the league.</param>
    /// <param name="isFree">The throw can only be taken back, and that costs nothing.</param>
    /// <param name="getPrice">What taking it back costs in gems.</param>
    /// <returns>True when the throw is to be taken back, which has been paid for; false also when the panel was closed.</returns>
    public Task<bool> Ask(int points, int cups, bool isFree, Func<int> getPrice)
    {
        (_isFree, _getPrice) = (isFree, getPrice);
        PointsLostLabel.Text = Loc.alize("zomper_points_lost", "points", points.ToString("N0", CultureInfo.CurrentCulture));
        LeaguePointsLost.SetActive(cups > 0);
        LeaguePointsLostLabel.Text = Loc.alize("zomper_league_points_lost", "points", cups.ToString(CultureInfo.CurrentCulture));
        State.SetState(isFree ? "ftue" : "default");
        UpdateZomperUndo();
        Box.SceneObject.SetActive(true);
        Box.LocalScale = new Vector3(0.6f);
        Box.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
        _answer = new TaskCompletionSource<bool>();
        return _answer.Task;
    }

    /// <summary>Takes the panel away; who still waits for an answer hears a no.</summary>
    public void Close()
    {
        Answer(false);
        SceneObject.SetActive(false);
    }

    protected override void Update()
    {
        if (_expiresAt is { } end)
        {
            if (GameTime.Now > end)
            {
                UpdateZomperUndo();
            }
            else
            {
                ExpiringLabel.Text = StringUtils.FormatTime(end - GameTime.Now, 2);
            }
        }
    }

    private void UpdateZomperUndo()
    {
        int expiring = GameState.Player.GetExpiringResourceValue(KnownETs.ResourceUndoPowerUp, GameTime.Now, out _, out var lastExpiration);
        _expiresAt = expiring > 0 ? lastExpiration : null;
        CostState.SetState(expiring > 0 ? "resource_expiring" : OwnedUndos > 0 ? "resource" : "cost");
        CostLabel.Text = _getPrice().ToString(CultureInfo.CurrentCulture);
        AmountLabel.Text = Loc.alize("power_up_free", "num", OwnedUndos.ToString(CultureInfo.CurrentCulture));
    }

    private void OnAcceptClicked() => Answer(false);

    private void OnUndoClicked()
    {
        // A second tap finds no question any more, and pays nothing.
        if (_answer is null)
        {
            return;
        }

        if (_isFree || Pay())
        {
            Answer(true);
        }
        else
        {
            ShopDialog.Display(ShoppingContext.Coins, Source).WrapErrors();
        }
    }

    private bool Pay()
    {
        if (OwnedUndos > 0)
        {
            GrantResourceCommand.Create(KnownETs.ResourceUndoPowerUp, -1, Source, null).Enqueue().WrapErrors();
            return true;
        }

        int price = _getPrice();
        if (GameState.Player.GetResourceValue(KnownETs.Coins, GameTime.Now, includeExpiring: true) < price)
        {
            return false;
        }

        GrantResourceCommand.Create(KnownETs.Coins, -price, Source, null).Enqueue().WrapErrors();
        return true;
    }

    private void Answer(bool undo)
    {
        var answer = _answer;
        (_answer, _expiresAt) = (null, null);
        answer?.TrySetResult(undo);
    }
}
