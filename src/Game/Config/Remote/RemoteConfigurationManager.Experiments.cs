/*
 * Turns the experiments of the product configuration into setting overrides for one player.
 * LoadPellomarExperiments parses each experiment, and ConsiderExperiment reuses the decision in
 * the player's ExperimentStates or rolls for a new one, then writes the treatment's overrides.
 * These go into the dictionaries that Init fills with the company's values, so a later Init
 * replaces overrides with the same keys. Values of the back-end platform can't displace them,
 * because Init only adds those whose keys are missing.
 */
using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>Decides once per player which experiments they take part in, and applies their treatments at each start.</summary>
public sealed partial class RemoteConfigurationManager
{
    /// <summary>
    /// A paused experiment draws no treatments, but one that is already stored still applies.
    /// </summary>
    private const int ExperimentStatus_Paused = 1;
    /// <summary>
    /// Written last in ConsiderExperiment, so a name appears only after its overrides are in place.
    /// </summary>
    private readonly Dictionary<string, int> _assignedExperiments = [];

    /// <summary>The player's treatment number in each of their experiments.</summary>
    public IReadOnlyDictionary<string, int> AssignedExperiments => _assignedExperiments;

    public void LoadPellomarExperiments(Player player)
    {
        foreach (var (name, experiment) in GameState.ProductConfiguration?.Experiments ?? new Dictionary<string, ExperimentConfiguration>())
        {
            if (experiment is null)
            {
                _log.Error($"Experiment {name} had no configuration");
            }
            else if (ParseTreatments(name, experiment.TreatmentsRaw) is { } treatments
                && ParseRequirements(name, experiment.RequirementsRaw) is { } requirements)
            {
                ConsiderExperiment(player, experiment, treatments, requirements);
            }
        }
    }

    public void ConsiderExperiment(
        Player player, ExperimentConfiguration experiment, List<ExperimentTreatment> treatments, List<Requirement> requirements)
    {
        string name = experiment.ExperimentName;
        // A start time below 1 means no limit. Before the start, even players with a stored
        // decision get no overrides.
        if (experiment.StartTime >= 1 && GameTime.Now.ToUnixTime() < experiment.StartTime)
        {
            return;
        }

        bool isPaused = experiment.ExperimentStatus == ExperimentStatus_Paused;
        int treatment;
        if (player.ExperimentStates.TryGetValue(name, out var state))
        {
            // The stored roll is compared with the current rate each time. A roll of 30 is out at
            // a rate of 20, and comes in without a new roll if the rate rises to 50.
            if (!(state.HashRoll < experiment.HashRate))
            {
                return;
            }

            treatment = state.AssignedTreatment;
            if (!state.HasAssignedTreatment && !isPaused)
            {
                treatment = AssignTreatment(treatments);
                RecordExperimentDecision(name, isInExperiment: true, state.HashRoll, hasTreatment: true, treatment);
            }
        }
        else
        {
            // Nothing is recorded here, so the player is considered afresh at the next call. Once
            // a decision is stored, the requirements aren't checked again.
            if (isPaused || !ServiceLocator.Requirements.CheckRequirements(requirements, player, GameTime.Now))
            {
                return;
            }

            // From 0 to just below 100, so the rate is a percentage.
            float roll = GameApp.Current.Random.NextSingle() * 100;
            if (roll > experiment.HashRate)
            {
                RecordExperimentDecision(name, isInExperiment: false, roll, hasTreatment: false, 0);
                return;
            }

            treatment = AssignTreatment(treatments);
            RecordExperimentDecision(name, isInExperiment: true, roll, hasTreatment: true, treatment);
        }

        // Both dictionaries are written, because GetPMInt and GetPMBool read only the first. A
        // treatment number that isn't in the list overrides nothing.
        foreach (var (key, value) in treatments.Find(t => t.TreatmentNumber == treatment)?.RemoteConfigurationOverrides ?? new Dictionary<string, string>())
        {
            _pmConfiguration[key] = value;
            OverrideValue(key, value);
        }

        _assignedExperiments[name] = treatment;
    }

    /// <summary>Chooses a random treatment by weight. Returns 0 if all weights are 0.</summary>
    private static int AssignTreatment(List<ExperimentTreatment> treatments)
    {
        // The last cumulative weight is the total, so the list must not be empty. Weights 1 and 3
        // become 1 and 4: a draw of 0 takes the first treatment, 1 to 3 the second.
        int draw = GameApp.Current.Random.Next(treatments[^1].CumulativeWeight);
        return treatments.Find(t => t.CumulativeWeight > draw)?.TreatmentNumber ?? 0;
    }

    private static void RecordExperimentDecision(string name, bool isInExperiment, float roll, bool hasTreatment, int treatment)
    {
        RecordExperimentDecisionCommand.Create(name, roll, hasTreatment, treatment).Enqueue().WrapErrors();
        if (isInExperiment)
        {
            _log.Info($"Player joined experiment {name} in variant {treatment}");
        }
    }

    private static List<ExperimentTreatment>? ParseTreatments(string name, string raw)
    {
        if (raw.Length == 0)
        {
            return Refuse<ExperimentTreatment>($"Experiment {name} had empty treatments");
        }

        if (!TryRead(raw, out object? value, out string reason))
        {
            return Refuse<ExperimentTreatment>($"Caught exception parsing treatments {reason}");
        }

        if (value is not List<object?> { Count: > 0 } items)
        {
            return Refuse<ExperimentTreatment>($"Experiment {name} had no treatments");
        }

        List<ExperimentTreatment> treatments = [];
        int weight = 0;
        foreach (object? item in items)
        {
            if (item is not Dictionary<string, object?> map)
            {
                return Refuse<ExperimentTreatment>($"Failed to parse {name} raw treatment was null/not a dictionary");
            }

            // The second argument is the position, counted from 1. Skipping a bad item would shift
            // the positions after it, so the whole experiment is refused.
            if (ExperimentTreatment.Parse(map, treatments.Count + 1) is not { } treatment)
            {
                return Refuse<ExperimentTreatment>($"Failed to parse {name} - treatment failed to parse");
            }

            // Added as long and capped, since an int sum could wrap to a negative number, which
            // Random.Next rejects.
            weight = (int)Math.Min(int.MaxValue, (long)weight + treatment.Weight);
            treatments.Add(treatment with { CumulativeWeight = weight });
        }

        return treatments;
    }

    /// <summary>Returns null if any requirement is unknown, because the experiment must not include players whom it excludes.</summary>
    private static List<Requirement>? ParseRequirements(string name, string raw)
    {
        // Empty text is valid here, unlike for treatments: the result is an empty list, not null.
        if (raw.Length == 0)
        {
            return [];
        }

        if (!TryRead(raw, out object? value, out string reason))
        {
            return Refuse<Requirement>($"Failed to parse requirements for experiment {name} {reason}");
        }

        if (value is not List<object?> items)
        {
            return Refuse<Requirement>($"{name} failed to parse experiment requirements , was not a list");
        }

        // OfType drops items that aren't dictionaries and those for which Parse returned null, so
        // a smaller count reveals them. Three items with one unknown leave two, and the experiment
        // is refused.
        var requirements = items.OfType<Dictionary<string, object?>>().Select(Requirement.Parse).OfType<Requirement>().ToList();
        return requirements.Count == items.Count
            ? requirements
            : Refuse<Requirement>($"{name} failed to parse all requirements, not a valid experiment");
    }

    /// <summary>Parses JSON that may be written by hand in an editor that inserts curly quotation marks.</summary>
    private static bool TryRead(string raw, out object? value, out string reason)
    {
        (value, reason) = (null, "");
        try
        {
            // Only a FormatException counts as bad input. Any other exception reaches the caller.
            value = Json.ReadStrictly(StringUtils.ScrubJsonString(raw));
            return true;
        }
        catch (FormatException e)
        {
            reason = e.Message;
            return false;
        }
    }

    private static List<T>? Refuse<T>(string reason)
    {
        _log.Error(reason);
        return null;
    }
}
