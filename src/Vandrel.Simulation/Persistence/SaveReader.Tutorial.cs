/*
 * Puts the tutorial back where a save left it. Each track turns its saved number into a state
 * through the local Load, lets GoOn settle where to resume and stores the result, and then come
 * the counters and the running mission.
 */
namespace Vandrel.Simulation;

public sealed partial class Simulator
{
    /// <summary>Before the rest of the save: the set-up of a game asks where the guide stands.</summary>
    public void LoadTutorialState(SaveData saveData)
    {
        foreach (var track in TutorialManager.tracks) track.set(tutorial, track.GoOn(Load(track, track.note(saveData))));
        tutorial.timeCounter = saveData.tutTimeCounter;
        tutorial.ringPrestigeReminderPeriod = saveData.tutRingPrestigeReminderPeriod;

        tutorial.missionIndex = Math.Clamp(saveData.tutorialMissionIndex, -1, tutorial.missionCount);
        // Needs the index from the line above, which decides what currentMission is; without one,
        // nothing is loaded.
        tutorial.currentMission?.SetLoadState(saveData.tutorialMissionProgress, saveData.tutorialMissionClaimed);

        Enum Load(TutorialManager.Track track, int code)
        {
            try
            {
                // A code that the track doesn't know throws here and costs only this track, which
                // begins at its start.
                return SaveLoadManager.ConvertTutState(track.fin, code);
            }
            catch (NotImplementedException e)
            {
                outbox.log.Add($"Left out of the save: {e.Message}");
                return track.start;
            }
        }
    }
}
