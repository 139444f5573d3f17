using System.Text.Json;
using System.Text.Json.Serialization;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The second copy of the game, and presents.</summary>
public sealed partial class PlayfabManager
{
    public const string SAVE_DATA_ID = "save", SAVE_DATA_OLD_ID = "old_save", REWARD_DATA_ID = "reward", BACKUP_SCRIPT = "BackupCurrentSaveData";

    [JsonSourceGenerationOptions(IncludeFields = true, MaxDepth = 8)]
    [JsonSerializable(typeof(RewardData))]
    [JsonSerializable(typeof(NewsBody))]
    sealed partial class OutsideJson : JsonSerializerContext;

    bool isBackupInProgress, isSaving;
    (string json, Action? onSuccess)? nextSave;

    /// <summary>It is known what lies there: nothing, or a game that could be read. Only then it may be written over.</summary>
    public bool haveReceivedAnySaveData { get; private set; }

    /// <summary>A newer program than this one wrote the copy. It stays as it is.</summary>
    public bool haveReceivedSaveDataFromFutureVersion { get; set; }

    /// <summary>The copy can't be read. It stays as it is, for a version that can.</summary>
    public bool isCloudSaveUnreadable { get; set; }

    public void AskPlayerData(Action<bool, SaveData?, RewardData?> callback) => Request<IReadOnlyDictionary<string, string>>(
        "getting player data", end => backend.GetUserData([SAVE_DATA_ID, REWARD_DATA_ID], end), answer =>
        {
            if (answer.result is { } data) callback(true, ReadSave(data.GetValueOrDefault(SAVE_DATA_ID)), ReadReward(data.GetValueOrDefault(REWARD_DATA_ID)));
            else callback(false, null, null);
        });

    SaveData? ReadSave(string? json)
    {
        SaveData? save = null;
        if (!string.IsNullOrEmpty(json))
            try
            {
                save = SaveText.Parse(json);
            }
            catch (Exception error)
            {
                Log.Write($"Playfab: Error while deserializing saveData: {error.Message}");
                isCloudSaveUnreadable = true;
            }
        haveReceivedAnySaveData |= !isCloudSaveUnreadable;
        return save;
    }

    static RewardData? ReadReward(string? json)
    {
        if (string.IsNullOrEmpty(json)) return null;
        try
        {
            return JsonSerializer.Deserialize(json, OutsideJson.Default.RewardData);
        }
        catch (JsonException error)
        {
            Log.Write($"Playfab: Error while deserializing reward: {error.Message}");
            return null;
        }
    }

    /// <param name="onSuccess">Not called for a save that a newer one overtook.</param>
    public void Save(string json, Action? onSuccess)
    {
        if (isCloudSaveUnreadable || haveReceivedSaveDataFromFutureVersion) return;
        if (!haveReceivedAnySaveData)
        {
            checkForPlayfabData = true;
            return;
        }
        nextSave = (json, onSuccess);
        SendNextSave();
    }

    /// <summary>One at a time, so that an older game never arrives last.</summary>
    void SendNextSave()
    {
        if (isSaving || nextSave is not var (json, onSuccess)) return;
        nextSave = null;
        isSaving = true;
        Request<bool>("saving", end => backend.UpdateUserData(SAVE_DATA_ID, json, end), answer =>
        {
            isSaving = false;
            if (answer.isSuccess) onSuccess?.Invoke();
            SendNextSave();
        });
    }

    /// <summary>The game that a hard reset ends.</summary>
    public void SaveAsOld(string json) => Request<bool>("keeping the old game", end => backend.UpdateUserData(SAVE_DATA_OLD_ID, json, end), _ => { });

    /// <summary>Has the service copy its save before this version writes over it.</summary>
    /// <param name="OnResponse">Not called while a backup is running: its answer holds for both.</param>
    public void BackupSaveData(Action<bool> OnResponse)
    {
        if (isBackupInProgress) return;
        isBackupInProgress = true;
        backend.ExecuteCloudScript(BACKUP_SCRIPT, answer =>
        {
            isBackupInProgress = false;
            if (!answer.isSuccess) Log.Once($"An error occured during cloud save backup process error: {answer.error}");
            OnResponse(answer.isSuccess);
        });
    }

    /// <summary>A present is taken once.</summary>
    public void EraseReward(Action<bool> callback) =>
        Request<bool>("erasing reward", end => backend.UpdateUserData(REWARD_DATA_ID, "", end), answer => callback(answer.isSuccess));
}
