namespace TarvelloLogic;

public sealed class SoulOfTheGodEnhanceResultModel;
