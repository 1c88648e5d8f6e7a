namespace Studio.Game;

/// <summary>Handles links that open the game, as soon as the player's record is loaded.</summary>
public sealed class DeepLinkManager
{
    public const string DeepLinkAction_ResetPassword = "ConfirmResetPassword";
    public const string DeepLinkAction_Invite = "InvitedByPlayer";
    private static readonly Logger _log = Logger.For<DeepLinkManager>();
    private readonly List<LinkActivation> _queue = [];
    private bool _isActivated;

    /// <summary>A link that arrived during a restart. The next manager handles it.</summary>
    public static LinkActivation? ActivatedOnRestart
    {
        get => GameApp.Current.State.LinkActivatedOnRestart;
        set => GameApp.Current.State.LinkActivatedOnRestart = value;
    }

    private static AppLinks Links => GameApp.Current.Services.Own<AppLinks>();

    public void Init()
    {
        if (ActivatedOnRestart is { } link)
        {
            _queue.Add(link);
            ActivatedOnRestart = null;
        }

        Links.Listen(Instance_LinkActivated);
        _log.Info("Init deep link manager");
    }

    public void ShutDown() => Links.Listen(null);

    /// <summary>Handles the queued links, and all later ones at once. Returns false if none were queued.</summary>
    public async Task<bool> Activate()
    {
        _isActivated = true;
        bool hadLinks = _queue.Count > 0;
        foreach (var link in _queue)
        {
            await Process(link);
        }

        return hadLinks;
    }

    /// <summary>Runs the action of the link. A link without an action only opens the game.</summary>
    public Task<bool> Process(LinkActivation link)
    {
        if (link.Arguments.TryGetValue("AppAction", out string? action))
        {
            if (action == DeepLinkAction_ResetPassword)
            {
                ProcessResetPassword(link.Arguments);
            }
            else
            {
                _log.Error($"Unsupported app action {action}");
            }
        }

        return Task.FromResult(true);
    }

    private void Instance_LinkActivated(LinkActivation link)
    {
        if (GameState.IsRestarting)
        {
            ActivatedOnRestart = link;
        }
        else if (_isActivated)
        {
            Process(link).WrapErrors();
        }
        else
        {
            _queue.Add(link);
        }
    }

    private static void ProcessResetPassword(IReadOnlyDictionary<string, string> arguments)
    {
        if (!arguments.TryGetValue("token", out string? token))
        {
            _log.Error("Failed to parse reset password - token was missing");
            return;
        }

        if (!arguments.TryGetValue("hash", out string? hash))
        {
            _log.Error("Failed to parse reset password - hash was missing");
            return;
        }

        // The token and the hash must not be logged, because they give access to the player's account.
        _log.Error("Starting the reset password flow from a deep link");
        GameState.ResetPasswordToken = token;
        GameState.ResetPasswordHash = hash;
        if (GameState.LoadComplete)
        {
            MainScene.ShowPasswordReset(token, hash);
        }
        else
        {
            GameState.GoToResetPassword = true;
        }
    }
}
