/*
 * Show fills the controls from the existing team, or with defaults for a new one, and the click
 * handlers then change the chosen level, policy and emblem in private fields. OnSaveClicked checks
 * the name and, for a new team, the cost before it calls the team manager with these choices.
 * Success closes the dialog with a true result. After a failure it stays open with the entries
 * intact, and Tell reports the error code.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Creates or edits a team: its name, emblem and requirements for joining.</summary>
public sealed class CreateEditTeamDialog : BaseDialog<CreateEditTeamDialogParams>
{
    /// <summary>
    /// Both limits are inclusive and apply to the trimmed name, so 4 and 36 characters pass.
    /// </summary>
    private const int ShortestName = 4;
    private const int LongestName = 36;

    public InputField TeamNameInput = null!;
    public TextLabel TeamNameError = null!;
    public TextLabel RequiredLevel = null!;
    public SceneObject LeftLevelArrow = null!;
    public SceneObject RightLevelArrow = null!;
    public SceneObject CostIcon = null!;
    public TextLabel SaveText = null!;
    public TeamEmblem Emblem = null!;
    public StateSwitch PolicySwitch = null!;

    /// <summary>
    /// The minimum levels on offer. _level is an index into this list, not a level itself.
    /// </summary>
    private readonly List<int> _levels = [];
    private int _level;
    private string _emblem = "";
    private TeamJoinPolicy _policy = TeamJoinPolicy.TeamPolicyOpen;

    private static GameTeamManager Teams => ServiceLocator.Teams;

    /// <summary>
    /// Null when the tuning sets no cost. Saving then skips the requirement check, and the button
    /// shows a text instead of a price.
    /// </summary>
    private static Requirement? Cost => Teams.Tuning?.TeamCreateCost;

    private bool IsNew => Parameters.ExistingTeam is null;

    /// <summary>Completes when the dialog is closed. Returns true if the team was created or changed.</summary>
    public static Task<bool> Display(Team? team) => new CreateEditTeamDialogParams { ExistingTeam = team }.Open();

    protected override void Show()
    {
        var team = Parameters.ExistingTeam;
        var emblems = Teams.EmblemOptions;
        HeaderText.Text = Loc.alize(IsNew ? "guild_create_header" : "guild_edit_header");
        TeamNameError.Text = "";
        TeamNameInput.Text = team?.TeamNameWithoutSuffix ?? "";
        CostIcon.SetActive(IsNew && Cost is not null);
        SaveText.Text = !IsNew ? Loc.alize("guild_save") : Cost is { } cost ? StringUtils.FormatNumber(cost.CheckAmount) : Loc.alize("guild_create");
        // Thresholds above the player's own level are left out, so the player can't demand more
        // than they have reached.
        _levels.AddRange((Teams.Tuning?.LevelRequirementThresholds ?? []).Where(level => level <= GameState.Player.PlayerLevel));
        // Zero is always on offer. It also keeps the list from being empty, which StepLevel needs
        // for its division by the count.
        if (!_levels.Contains(0))
        {
            _levels.Add(0);
        }

        // The team's level may not be among the choices, so the nearest one is selected: with 0,
        // 10 and 20, a minimum of 14 is 4 away from 10 and gives index 1. On a tie the earlier
        // entry wins.
        _level = team is null ? 0 : _levels.IndexOf(_levels.MinBy(level => Math.Abs(level - team.MinLevel)));
        LeftLevelArrow.SetActive(_levels.Count > 1);
        RightLevelArrow.SetActive(_levels.Count > 1);
        // A step of 0 keeps the selection and only fills the label. It has to come after _levels
        // and _level are set.
        StepLevel(0);
        // Any policy other than open is shown as approval, and is saved that way.
        ShowPolicy(team?.JoinPolicy is null or TeamJoinPolicy.TeamPolicyOpen ? TeamJoinPolicy.TeamPolicyOpen : TeamJoinPolicy.TeamPolicyApproval);
        // A new team starts with a random emblem, or an empty one if there are no options.
        ShowEmblem(team?.Emblem ?? (emblems.Count > 0 ? emblems[GameApp.Current.Random.Next(emblems.Count)] : ""));
    }

    private void ShowEmblem(string emblem)
    {
        _emblem = emblem;
        // Loading isn't awaited, so the dialog stays usable meanwhile; _emblem already holds the
        // choice to be saved.
        Emblem.LoadEmblem(1, emblem).WrapErrors();
    }

    private void ShowPolicy(TeamJoinPolicy policy)
    {
        _policy = policy;
        PolicySwitch.SafeSetState(policy == TeamJoinPolicy.TeamPolicyOpen ? "open" : "approval");
    }

    private async Task OnEmblemClicked()
    {
        string emblem = await TeamEmblemSelectionDialog.Display(_emblem);
        // The dialog may have been closed while the selection was open.
        if (!IsClosed && emblem != _emblem)
        {
            ShowEmblem(emblem);
        }
    }

    private void OnPolicyClicked() =>
        ShowPolicy(_policy == TeamJoinPolicy.TeamPolicyOpen ? TeamJoinPolicy.TeamPolicyApproval : TeamJoinPolicy.TeamPolicyOpen);

    /// <summary>Selects another minimum level, wrapping around at both ends.</summary>
    private void StepLevel(int steps)
    {
        // Adding the count keeps the left side from going negative, since % keeps the sign in C#.
        // With three levels, stepping by -1 from index 0 gives (0 - 1 + 3) % 3 = 2. This holds for
        // steps down to minus the count.
        _level = (_level + steps + _levels.Count) % _levels.Count;
        RequiredLevel.Text = TeamTexts.MinLevel(_levels[_level]);
    }

    private async Task OnSaveClicked()
    {
        string name = TeamNameInput.Text.Trim();
        string? problem = name.Length switch
        {
            0 => "guild_error_team_name_empty",
            < ShortestName => "guild_error_team_name_too_short",
            > LongestName => "guild_error_team_name_too_long",
            _ => null,
        };
        TeamNameError.Text = Loc.alize(problem ?? "");
        if (problem is not null)
        {
            return;
        }

        // Only creating costs something. The save ends here even if the player visits the shop, so
        // they must press the button again afterwards.
        if (IsNew && Cost is { } cost && !ServiceLocator.Requirements.CheckRequirement(cost, GameState.Player, GameTime.Now))
        {
            await OfferGems(cost);
            return;
        }

        int code = await LoadingScreen.During(Loc.alize(IsNew ? "guild_create_loading_screen" : "guild_edit_loading_screen"), () => IsNew
            ? Teams.CreateTeam(name, _emblem, _policy, _levels[_level])
            : Teams.EditTeam(name, _emblem, _policy, _levels[_level]));
        if (code == ServiceErrorCodes.OK)
        {
            if (IsNew)
            {
                Count(name);
                TeamDialog.Celebrate(Loc.alize("guild_create_splash", "guildName", name));
            }

            // Set before closing, because the caller of Display receives this value.
            Parameters.Result = true;
            Close();
        }
        else
        {
            Tell(code);
        }
    }

    private async Task OfferGems(Requirement cost)
    {
        if (await AlertDialog.DisplayOutOfPremium([cost]))
        {
            await ShopDialog.Display(ShoppingContext.OOR, "create_team_dialog");
        }
    }

    private void Count(string name) => Stats.Count(
        StatsAction.create_team, (StatsProp.team_policy, _policy.ToString()), (StatsProp.team_required_level, _levels[_level]), (StatsProp.team_name, name),
        (StatsProp.team_emblem, _emblem));

    /// <summary>
    /// Errors about the name appear beside the input field, where the player can correct them;
    /// other codes open a general alert. The limit on name changes is matched only when editing, so
    /// for a new team that code also leads to the alert.
    /// </summary>
    private void Tell(int code)
    {
        string? problem = code switch
        {
            TeamErrorCodes.NameTooShort => "guild_error_team_name_too_short",
            TeamErrorCodes.NameTooLong => "guild_error_team_name_too_long",
            TeamErrorCodes.NameNotAllowed => "guild_error_team_name_profane",
            TeamErrorCodes.NameChangedTooFrequently when !IsNew => "guild_error_team_name_changed_too_frequently",
            _ => null,
        };
        if (problem is not null)
        {
            TeamNameError.Text = Loc.alize(problem);
        }
        else
        {
            AlertDialog.Display(
                Loc.alize("alert_generic_error_header"), Loc.alize(IsNew ? "guild_create_error_generic" : "guild_edit_error_generic"), systemLayer: true).WrapErrors();
        }
    }
}
