/*
 * Gives the list of quest models a data object type of its own.
 */
namespace TarvelLogic;

public sealed class Quests(List<QuestModel>? models, bool dontWarnAboutMissingData) : DataObject<List<QuestModel>>(models, dontWarnAboutMissingData);
